const Empty = '00000000-0000-0000-0000-000000000000';

/** The all-zero id goes where the backend expects an id and none applies. */
export const Guid = Object.freeze({
  Empty,
  IsEmptyOrNull: (value: string | null | undefined) => value == null || value === Empty,
  IsValid: (value: string | null | undefined) => !!value?.trim() && value !== Empty,
});
