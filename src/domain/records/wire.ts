/** A record as the backend sends it: every field except the ones named as `Sure` may be missing or null. */
export type Wire<Record, Sure extends keyof Record = never> = Pick<Record, Sure> & {
  [Field in keyof Record as Exclude<Field, Sure>]?: Record[Field] | null;
};
