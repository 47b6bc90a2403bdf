import type { Country } from '@/domain/records/user';
import { rest } from './rest';

export const CountriesAPI = { getCountries: () => rest.list<Country>('/countries/enabled') };
