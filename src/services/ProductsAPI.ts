import type { GetProductsDTO, Product } from '@/domain/records/product';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';
import { storePlatform } from './storePlatform';

export const ProductsAPI = {
  getProductByPlatformAndAppStoreProductId: (appStoreProductId: string) =>
    rest.get<Product | null>(`/products/${storePlatform()}/${encodeURIString(appStoreProductId)}`),
  getSuggestedProductsByPlatformAndDTO: (query: GetProductsDTO) =>
    rest.list<Product>(`/products/v2/suggested/${storePlatform()}`, { query }),
};
