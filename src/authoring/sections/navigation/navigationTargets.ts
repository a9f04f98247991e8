/** What a menu can lead to. Some are there on the phone or on the web only, and then shown only there. */
export const navigationTargets = [
  "stream",
  "join",
  "calendar",
  "page",
  "phone",
  "chat",
  "grid",
  "roster",
  "script",
  "contacts",
  "link",
  "dashboard",
  "notebooks",
  "wiki",
  "programs",
  "programs-dashboard",
  "collage",
  "relations",
  "inbox",
  "chart",
  "cards",
  "experimental",
  "schedule",
  "assistants",
  "dispatch-carousel",
  "page-grid",
  "notifications",
  "catalog",
  "user-admin",
  "admin",
];

/** What only the phone has a screen for, and what only the web has one for. */
export const phoneTargets = ["phone", "contacts", "collage", "cards", "dispatch-carousel", "catalog"];
export const webTargets = ["grid", "programs-dashboard", "chart", "page-grid", "user-admin"];

/** As forms offer them. Some are known by another name than their word. */
export const targetChoices = navigationTargets.map((target) =>
  target === "experimental" ? ([target, "Program days"] as const) : target,
);

/** What these show is set in a menu's entry. */
const needEntry = ["grid", "link", "page-grid", "script", "wiki"];

/** Where members can start without a tab. */
export const startChoices = targetChoices.filter((choice) => !needEntry.includes(String(choice)));

/** What the client offers by itself, and an org can leave out. */
export const systemEntries = [
  ["profile", "Menu: profile"],
  ["outbox", "Menu: sent"],
  ["files", "Menu: local files"],
  ["about", "Menu: about"],
  ["logout", "Menu: log out"],
  ["globalSearch", "Search in the top bar"],
  ["chatAdd", "Chat: new channel"],
  ["chatDirect", "Chat: new direct chat"],
  ["chatGroup", "Chat: new group"],
];
