/** A record of the org as the console's pages list, show and edit it. Its fields are those that its service asks for. */
export type AdminEntity = {
  id: string;
  name?: string | null;
  status?: string | null;
  parent?: string | null;
  [field: string]: unknown;
};
