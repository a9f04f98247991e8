import { lazyPart } from "../../ui/kinds/lazyPart";
import type { AdminMenuGroup } from "./ConsoleMenu";

/** The pages of the system console. */
export const SystemConsoleMenu: readonly AdminMenuGroup[] = [
  {
    name: "management",
    submodule: [
      {
        label: "home",
        target: "home",
        icon: "fas fa-home",
        about: "",
        Screen: lazyPart(() => import("./SystemHome")),
      },
      {
        label: "users",
        target: "users",
        icon: "ss-pika ss-user",
        about: "",
        Screen: lazyPart(() => import("./SystemUsersPage")),
      },
    ],
  },
];
