import type { Country } from '@/domain/records/user';
import { rest } from './rest';

export const CountriesAPI = { getCountries: () => rest.get<Country[] | null>('/countries/enabled') };
