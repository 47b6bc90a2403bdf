import type { LanguageCode } from '@/domain/records/user';
import { rest } from './rest';

export const LanguageCodesAPI = {
  getSupportedLanguage: () => rest.get<LanguageCode[] | null>('/language-codes/supported'),
};
