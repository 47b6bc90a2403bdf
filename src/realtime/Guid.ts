import { EMPTY_GUID as Empty } from '@/domain/utils/validation';

/** The all-zero id goes where the backend expects an id and none applies. */
export const Guid = Object.freeze({
  Empty,
  IsEmptyOrNull: (value: string | null | undefined) => value == null || value === Empty,
  IsValid: (value: string | null | undefined) => !!value?.trim() && value !== Empty,
});
