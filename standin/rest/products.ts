/*
 * Looks up products, suggests token packs and accepts purchases made in a phone's shop. A purchase
 * is checked, recorded under its transaction id and then delivered, so a repeat gets the same
 * empty answer without a second delivery.
 */
import { deliver } from '../hubs/shop';
import { number, record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';

export const productsRoutes: Routes = {
  'GET /products/:platform/:appStoreProductId': ({ backend, params }) =>
    found(
      Object.values(backend.world.products).find((one) => one.appStoreProductId === params.appStoreProductId),
      'product',
    ),
  'GET /products/v2/suggested/:platform': ({ backend, query }) => {
    const wanted = Number(query.get('tokensRequested'));
    // Packs that cover the need come first, the smallest of them at the top.
    const distance = (quantity: number) => (quantity < wanted ? 1e6 - quantity : quantity - wanted);
    // Promotional products are dropped before sorting, so they take no place in the maximum. Packs
    // that fall short follow the others, largest first: for a need of 100, 80 comes before 50.
    return Object.values(backend.world.products)
      .filter(({ isPromo }) => !isPromo)
      .sort((a, b) => distance(a.quantity ?? 0) - distance(b.quantity ?? 0))
      .slice(0, Number(query.get('maxProductsCount')) || undefined);
  },
  'POST /pending-products': ({ backend, body, userId }) => {
    const { world } = backend;
    const { productId, transactionId, transactionReceipt, transactionPlatform } = record(body);
    const product = found(world.products[text(productId)], 'product');
    if (!text(transactionReceipt) || !text(transactionId)) throw new Problem(400, 'The receipt is missing.');
    // A phone hands over a purchase again until its shop knows that it was accepted.
    if (world.transactions[text(transactionId)]) return {};
    // Must be written with the id that the check above reads, or repeats would no longer be
    // recognised.
    world.transactions[text(transactionId)] = { userId, productId: product.id };
    deliver(backend, userId, product, number(transactionPlatform));
    return {};
  },
};
