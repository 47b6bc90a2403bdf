type NamedTable<Members> = Members & { readonly [code: number]: Extract<keyof Members, string> | undefined };
export type CodeOf<Table> = Table[Extract<keyof Table, string>];

/** A table of named numbers that reads in both directions; a number without a name gives undefined. */
export function named<const Members extends Readonly<Record<string, number>>>(members: Members) {
  const names = Object.entries(members).map(([name, code]) => [code, name]);
  return { ...members, ...Object.fromEntries(names) } as NamedTable<Members>;
}
