import { StorageHelper } from '@/services/storage';

// An order is noted by its product alone: only the shop's report tells its transaction.
const orderOf = (productId: string) => `order ${productId}`;
const deferredOf = (productId: string) => `deferred ${productId}`;

function change(edit: (notes: Record<string, string>) => void) {
  const notes = StorageHelper.getBuyers();
  edit(notes);
  StorageHelper.setBuyers(notes);
}

/** Who bought what. The shop may report a purchase long after, when another player has signed in. */
export const buyers = {
  order: (productId: string, userId: string) =>
    change((notes) => Object.assign(notes, { [orderOf(productId)]: userId })),

  /** The order waits for somebody's consent; the product may be ordered again meanwhile, by anybody. */
  defer: (productId: string) =>
    change((notes) => {
      const { [orderOf(productId)]: buyer } = notes;
      if (buyer) notes[deferredOf(productId)] = buyer;
      delete notes[orderOf(productId)];
    }),

  /** Nothing was sold. */
  cancel: (productId: string) =>
    change((notes) => {
      delete notes[orderOf(productId)];
    }),

  /** The buyer of a reported purchase; without any note whoever is signed in counts, from now on. */
  of(key: string, productId: string, signedIn: string) {
    const notes = StorageHelper.getBuyers();
    const known = notes[key];
    if (known) return known;
    const order = [orderOf(productId), deferredOf(productId)].find((note) => notes[note]) ?? '';
    const { [order]: ordered = signedIn, ...others } = notes;
    StorageHelper.setBuyers({ ...others, [key]: ordered });
    return ordered;
  },

  forget: (key: string) =>
    change((notes) => {
      delete notes[key];
    }),
};
