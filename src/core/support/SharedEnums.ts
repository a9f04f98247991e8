export { EntityKind } from "./EntityKind";
export { EntityStatus } from "./EntityStatus";
export { Gender } from "./Gender";
export { Permission } from "./Permission";
export { Role } from "./Role";
