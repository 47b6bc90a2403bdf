import { PendingProductTransactionStatusLocal, ProductTransactionTypeEnum } from '@/domain/LocalEnums';
import type { Product } from '@/domain/records/product';
import type { Backend } from '../Backend';
import type { HubMethod } from '../server/Hub';
import { number, record, text } from '../server/input';
import { addTokens } from '../world/wallet';

/** Credits a product and tells the player's screens. */
export function deliver(
  { world, hubs, clock }: Backend,
  userId: string,
  product: Product,
  transactionPlatform: number,
) {
  addTokens(world, userId, product.quantity ?? 0);
  if (product.cooldownMinutes) product.unlocksAt = clock.iso(product.cooldownMinutes * 60_000);
  hubs.connection.toUser(userId, 'BroadcastSuccessfulTransactionV2', {
    transactionType: product.transactionType,
    productType: product.productType,
    quantity: product.quantity,
    productId: product.id,
    transactionPlatform,
    transactionDate: clock.iso(),
  });
}

const isLocked = ({ clock }: Backend, { unlocksAt }: Product) => Date.parse(unlocksAt ?? '') > clock.now();

export function shopMethods(backend: Backend): Record<string, HubMethod> {
  return {
    ClientGetProducts(client) {
      const products = Object.values(backend.world.products);
      client.send(
        'BroadcastSuccessfulGetProducts',
        products.map((product) => ({ ...product, isUnlocked: !isLocked(backend, product) })),
      );
    },
    ClientSendPendingTransactionV2(client, transaction) {
      const { productId, transactionPlatform } = record(transaction);
      const product = backend.world.products[text(productId)];
      const isFree = product?.transactionType === ProductTransactionTypeEnum.Free;
      if (!product || !isFree || isLocked(backend, product)) {
        const transactionStatus = PendingProductTransactionStatusLocal.VerifiedFailed;
        const error = { message: 'This is not available right now.' };
        client.send('BroadcastFailedTransaction', { transaction: { transactionStatus }, error });
        return;
      }
      deliver(backend, client.userId, product, number(transactionPlatform));
    },
    ClientAcknowledgeSuccessfulPurchase: () => {},
  };
}
