import type { Operations } from "./endpoint";

export const adminOperations: Operations = {};
