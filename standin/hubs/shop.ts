/*
 * Hands out shop products and keeps the players' cooldowns. A claim is checked through
 * `productFor`, then paid out by `deliver`, which writes the lock that the next check reads. The
 * locks live on the shared product in `world.products`, keyed by user id, so one player's cooldown
 * leaves the others free.
 */
import { PendingProductTransactionStatusLocal, ProductTransactionTypeEnum } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import type { HubMethod } from '../server/Hub';
import { number, record, text } from '../server/input';
import { recordsIn } from '../world/germanRecords';
import type { StoredProduct } from '../world/rewards';
import { addTokens } from '../world/wallet';

/** Credits a product and tells the player's screens. */
export function deliver(
  { world, hubs, clock }: Backend,
  userId: string,
  product: StoredProduct,
  transactionPlatform: number,
) {
  addTokens(world, userId, product.quantity ?? 0);
  if (product.cooldownMinutes) {
    const until = clock.iso(product.cooldownMinutes * 60_000);
    // The spread keeps the other players' locks. With `cooldownMinutes` 30 the lock ends 1,800,000
    // ms from now.
    product.lockedUntil = { ...product.lockedUntil, [userId]: until };
  }
  hubs.connection.toUser(userId, 'BroadcastSuccessfulTransactionV2', {
    transactionType: product.transactionType,
    productType: product.productType,
    quantity: product.quantity,
    productId: product.id,
    transactionPlatform,
    transactionDate: clock.iso(),
  });
}

/** The product as this player's shop has it. */
function productFor({ clock }: Backend, userId: string, { lockedUntil, ...product }: StoredProduct) {
  // `lockedUntil` has been split off from the rest, so the locks of other players don't go out to
  // the client.
  const unlocksAt = lockedUntil?.[userId];
  // A lock that ends at this very moment counts as over.
  const isUnlocked = !unlocksAt || Date.parse(unlocksAt) <= clock.now();
  return isUnlocked ? { ...product, isUnlocked } : { ...product, isUnlocked, unlocksAt };
}

export function shopMethods(backend: Backend): Record<string, HubMethod> {
  return {
    ClientGetProducts(client) {
      const { products, users } = backend.world;
      const offered = Object.values(products).map((product) => productFor(backend, client.userId, product));
      client.answer('BroadcastSuccessfulGetProducts', recordsIn(users[client.userId]?.languageCode, offered));
    },
    ClientSendPendingTransactionV2(client, transaction) {
      const { productId, transactionPlatform } = record(transaction);
      const product = backend.world.products[text(productId)];
      const isFree = product?.transactionType === ProductTransactionTypeEnum.Free;
      // An unknown id, a product that isn't free and a running cooldown all end in the same
      // failure, with nothing credited.
      if (!product || !isFree || !productFor(backend, client.userId, product).isUnlocked) {
        const transactionStatus = PendingProductTransactionStatusLocal.VerifiedFailed;
        const error = { message: 'This is not available right now.' };
        client.answer('BroadcastFailedTransaction', { transaction: { transactionStatus }, error });
        return;
      }
      deliver(backend, client.userId, product, number(transactionPlatform));
    },
    ClientAcknowledgeSuccessfulPurchase: () => {},
  };
}
