import type { LanguageCode } from '@/domain/records/user';
import { rest } from './rest';

export const LanguageCodesAPI = {
  getSupportedLanguage: () => rest.list<LanguageCode>('/language-codes/supported'),
};
