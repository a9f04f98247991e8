/** Menus, shortcuts and pages, and the display settings of an organisation. */
import { idOf } from "../ids";
import type { OrgRecord } from "../records";
import { newRecord } from "./newRecord";
import { bookingPage } from "./pages/bookingPage";
import { boardDayPage, coachesPage } from "./pages/coachesPage";
import { firstVisit } from "./pages/firstVisit";
import { fundsPage } from "./pages/fundsPage";
import { memberDay, memberHome, personHome } from "./pages/memberHome";
import { page } from "./pages/pageParts";
import { planPage } from "./pages/planPage";
import { teamWeek } from "./pages/teamWeek";
import type { OrgStory } from "./stories/OrgStory";

/** The pages that menus lead to. */
type PageIds = Record<"home" | "diary" | "boardDay" | "booking" | "plan" | "funds", string>;
type LayoutIds = {
  trackers: Map<string, string>;
  pages: Map<string, string>;
  managed: string;
  coach: string;
};

const stream = {
  title: "Stream",
  name: "all",
  target: "stream",
  icon: "far fa-stream",
  options: {
    query: "all users, all swimlanes",
    switcher: [
      {
        id: "posts",
        name: "Latest posts",
        query: "all users, all swimlanes, no tracker",
        users: "following as current",
        default: true,
      },
      { id: "everything", name: "Everything", query: "all users, all swimlanes" },
      { id: "following", name: "People I follow", query: "current user following" },
    ],
  },
};
const calendar = {
  title: "Calendar",
  name: "mine",
  target: "calendar",
  icon: "far fa-calendar",
  options: { query: "current user, all swimlanes" },
};
/** What members booked with the coach. */
const calls = {
  title: "My calls",
  name: "calls",
  target: "calendar",
  icon: "far fa-video",
  options: { query: "all users, all security, given events participant [$context]" },
};
const weekBoard = {
  title: "Team week",
  name: "week",
  target: "grid",
  icon: "far fa-table",
  options: {
    queries: [
      { id: "0", name: "Everybody", query: "all users", users: "all users" },
      { id: "1", name: "Coaches", query: "all users", users: "given groups [coaches]" },
      { id: "2", name: "Topics", query: "all swimlanes", swimlanes: "all swimlanes" },
    ],
  },
};
const highlights = {
  title: "Highlights",
  name: "highlights",
  target: "dispatch-carousel",
  icon: "far fa-images",
  options: { query: "all swimlanes" },
};
const people = { title: "People", name: "people", target: "roster", icon: "far fa-users" };
const addPeople = { title: "Add people", target: "user-admin", icon: "far fa-user-plus" };
const programsDashboard = { title: "My groups", target: "programs-dashboard", icon: "far fa-users-class" };
const inbox = { title: "Inbox", target: "inbox", icon: "far fa-inbox" };
const relations = {
  title: "Family",
  target: "relations",
  icon: "far fa-heart",
  options: { groups: [{ display: "Members", value: "members" }] },
};
const programs = { title: "Programs", target: "programs", icon: "far fa-route" };
const notebooks = { title: "Notebooks", target: "notebooks", icon: "far fa-book" };
const stories = { title: "Check-ins", target: "assistants", icon: "far fa-comment-dots" };
const schedules = { title: "My schedules", target: "schedule", icon: "far fa-calendar-week" };
const planning = (script: string) => ({
  title: "Plan my weeks",
  name: "plan-weeks",
  target: "script",
  icon: "far fa-magic",
  options: {
    script,
    title: "Plan my weeks",
    params: [
      { name: "weeks", title: "For how many weeks?", capture: "numeric", default: 4 },
      {
        name: "focus",
        title: "What matters most?",
        capture: "dropdown",
        options: [
          ["sleep", "Sleep"],
          ["food", "Food"],
          ["movement", "Movement"],
        ],
      },
      {
        name: "reminders",
        title: "Remind me",
        capture: "dropdown",
        options: [
          [false, "No"],
          [true, "Yes"],
        ],
        default: false,
      },
    ],
  },
});
const myDays = (series: string) => ({
  title: "My days",
  name: "days",
  target: "experimental",
  icon: "far fa-calendar-check",
  options: { id: series },
});
const myPage = (id: string) => ({
  title: "My page",
  name: "home",
  target: "page",
  icon: "far fa-home",
  options: { id },
});

const myPlan = (id: string) => ({
  title: "My plan",
  name: "plan",
  target: "page",
  icon: "far fa-tasks",
  options: { id },
});
const topUp = (id: string) => ({
  title: "Top up",
  name: "funds",
  target: "page",
  icon: "far fa-wallet",
  options: { id },
});
const bookACall = (id: string) => ({
  title: "Book a call",
  name: "booking",
  target: "page",
  icon: "far fa-video",
  options: { id },
});

const afterTheCall = page("After the call", [
  [{ tile: "text", body: "What will you try until we talk again?" }],
  [{ tile: "field", title: "One thing", form: { property: "plan" } }],
]);

const inBothMenus = ({ booking, plan, funds }: PageIds, script: string, { isForFamilies }: OrgStory) => [
  bookACall(booking),
  myPlan(plan),
  topUp(funds),
  programs,
  notebooks,
  stories,
  schedules,
  planning(script),
  ...(isForFamilies ? [relations] : []),
];

/** The first entries are the tabs. */
const phoneMenu = (pages: PageIds, series: string, script: string, story: OrgStory) => ({
  primary: [people, stream, calendar, { title: "Chat", target: "channels", icon: "far fa-comment-alt" }],
  secondary: [
    myPage(pages.home),
    {
      title: "Diary",
      name: "diary",
      target: "cards",
      icon: "far fa-book-open",
      options: { id: pages.diary },
    },
    myDays(series),
    inbox,
    highlights,
    ...inBothMenus(pages, script, story),
    { title: "Phone", target: "phone", icon: "far fa-phone" },
    { title: "Favourite numbers", target: "contacts", icon: "far fa-star" },
    { title: "Join", target: "join", icon: "far fa-ticket" },
  ],
  options: { start: { index: 1 }, blacklist: [] },
});

const webMenu = (pages: PageIds, series: string, script: string, story: OrgStory) => ({
  primary: [people, stream, calendar, { title: "Chat", target: "chat", icon: "far fa-comment-alt" }],
  secondary: [
    myPage(pages.home),
    myDays(series),
    inbox,
    weekBoard,
    ...inBothMenus(pages, script, story),
    { title: "Charts", target: "chart", icon: "far fa-chart-line" },
    {
      title: "Week board",
      name: "board",
      target: "page-grid",
      icon: "far fa-table",
      options: {
        queries: [
          {
            id: "members",
            name: "Members",
            users: "given groups [members] sort by first limit 20",
            query: "given groups [members], all trackers, all security from $date as isoWeek",
          },
          {
            id: "following",
            name: "People I follow",
            users: "following as current sort by first",
            query: "current user following, all trackers from $date as isoWeek",
          },
        ],
        render: { widget: "page", id: pages.boardDay },
      },
    },
  ],
  options: { start: { index: 1 }, blacklist: [] },
});

function shortcuts(story: OrgStory, firstVisitId: string) {
  const list = [
    { title: "New post", icon: "far fa-pen", target: "post", options: {} },
    ...story.shortcuts.map(({ title, icon, tracker }) => ({
      title,
      icon,
      target: "post",
      options: { tracker },
    })),
    { title: "First visit", icon: "far fa-seedling", target: "form", options: { id: firstVisitId } },
    {
      title: "Tell a friend",
      icon: "far fa-share",
      target: "share",
      options: { message: "Come and join me!" },
    },
  ];
  return { list };
}

export function seedLayouts(orgKey: string, story: OrgStory, ids: LayoutIds): OrgRecord[] {
  const layout = (
    handle: string,
    name: string,
    kind: string,
    location: string,
    document: unknown,
    order = 0,
  ) =>
    newRecord(`${orgKey}/layout`, handle, name, {
      kind,
      location,
      order,
      classification: "",
      document: JSON.stringify(document),
    });
  const pageId = (handle: string) => idOf(`${orgKey}/layout/${handle}`);
  const pages = {
    home: pageId("home"),
    diary: pageId("diary"),
    boardDay: pageId("board-day"),
    booking: pageId("booking"),
    plan: pageId("plan"),
    funds: pageId("funds"),
  };
  const notebook = ids.pages.get(story.pages[0]!.handle)!;
  const coaching = pageId("coaching");
  const series = idOf(`${orgKey}/kind/every-day`);
  const script = idOf(`${orgKey}/script/plan-weeks`);
  const web = webMenu(pages, series, script, story);
  return [
    layout("menu-mobile", "Phone menu", "menu", "mobile", phoneMenu(pages, series, script, story)),
    layout("menu-web", "Web menu", "menu", "web", web),
    // Whoever has two menus gets the one that comes first.
    layout(
      "menu-coaches",
      "Web menu of coaches",
      "menu",
      "web",
      { ...web, secondary: [...web.secondary, calls, addPeople, programsDashboard] },
      -1,
    ),
    layout(
      "shortcut-mobile",
      "Phone shortcuts",
      "shortcut",
      "mobile",
      shortcuts(story, pageId("first-visit")),
    ),
    layout("shortcut-web", "Web shortcuts", "shortcut", "web", shortcuts(story, pageId("first-visit"))),
    layout("home", "My page", "page", "any", memberHome(story, ids.trackers, { coaching, notebook }), 1),
    layout(
      "person",
      "A member's page",
      "page",
      "any",
      personHome(story, ids.trackers, { coaching, notebook }),
      9,
    ),
    layout("diary", "Diary", "page", "any", memberDay(story, ids.trackers), 2),
    layout("board-day", "A day on the board", "page", "web", boardDayPage(story, ids.trackers), 3),
    layout("coaching", "Coaching", "page", "any", coachesPage(story, ids.trackers), 2),
    layout("plan", "My plan", "page", "any", planPage(ids.trackers), 2),
    layout("funds", "Top up", "page", "any", fundsPage(ids.trackers, pages.home), 2),
    layout("booking", "Book a call", "page", "any", bookingPage(ids.trackers, ids.coach), 2),
    layout(
      "team-week",
      "The team's week",
      "chart",
      "web",
      teamWeek(story, "The team's week", "all users"),
      2,
    ),
    layout(
      "program-week",
      "A program's week",
      "page",
      "web",
      teamWeek(story, "This group's week", "%given"),
      9,
    ),
    layout("first-visit", "First visit", "form", "any", firstVisit(ids.trackers), 3),
    layout("after-the-call", "After the call", "assistant", "any", afterTheCall, 5),
    layout("locker", "The card on the lockers", "barcode", "card", { page: pages.home, title: "Scan me" }, 6),
    layout(
      "stretch-001",
      "Neck and shoulders",
      "data",
      "any",
      {
        title: "Neck and shoulders",
        minutes: 5,
        steps: ["Roll your shoulders", "Look left and right", "Breathe out"],
      },
      4,
    ),
  ];
}

const memberTabs = ({ figures }: OrgStory, trackers: Map<string, string>) => [
  {
    title: "Activity",
    display: "dispatches",
    options: { query: "given user [$user]" },
  },
  {
    title: "About",
    display: "attributes",
    options: {
      lines: [
        { source: "about.motto" },
        { source: "about.sport" },
        { source: "diet.kind" },
        { title: "Plan", template: "{about.sport}, three times a week" },
        { source: "about.town", display: "map" },
      ],
    },
  },
  {
    title: "Figures",
    display: "statistics",
    options: {
      stats: [
        {
          title: "Last three months",
          query: "given users [$user], all trackers from -90 to +0 days",
          lines: figures,
        },
      ],
    },
  },
  { title: "Programs", display: "programs" },
  { title: "Groups", display: "groups" },
  ...(trackers.has("weeklyPhoto")
    ? [
        {
          title: "Photos",
          display: "program-photos",
          condition: "user is self or user is admin",
          options: { trackers: ["weeklyPhoto"], create: trackers.get("weeklyPhoto") },
        },
      ]
    : []),
  {
    title: "Calls",
    display: "dispatch-properties",
    condition: "user is self or user is admin",
    options: {
      lines: [
        { title: "Coaching calls", query: "given user [$user], given trackers [call] from -90 to +30 days" },
      ],
    },
  },
  { title: "Me", display: "self", show: "self" },
  {
    title: "My details",
    display: "edit",
    condition: "user is self or user is admin",
    options: {
      lines: [
        { source: "about.motto", capture: "field" },
        { source: "about.sport", capture: "field" },
        { source: "diet.kind", capture: "field" },
      ],
    },
  },
  { title: "Record", display: "admin", show: "admin" },
  { title: "Labels", display: "admin-labels", show: "admin" },
  { title: "Enrolments", display: "admin-programs", show: "admin" },
  { title: "Tickets", display: "program-tickets", show: "admin" },
  { title: "Devices", display: "devices", show: "admin" },
];

export function orgOptions(story: OrgStory, ids: LayoutIds, homeLayout: string) {
  const tabs = memberTabs(story, ids.trackers);
  const forCoaches = "user group includes [coaches] or user is admin";
  const contact = [
    { action: "chat", label: "Chat" },
    { action: "mobile", label: "Call" },
    { action: "email", label: "Write" },
    { action: "follow", label: "Follow" },
    { action: "profile", label: "Page" },
    {
      action: "managedChannel",
      label: "Support",
      icon: "far fa-life-ring",
      id: ids.managed,
      condition: "user is admin",
    },
  ];
  return {
    settings: {
      week: "monday",
      relatedDisplay: "{opts.relation}, {opts.inOrg}",
      wizard: {
        start: ids.pages.get("welcome"),
        intake: ids.trackers.get("intake"),
        edit: ids.trackers.get("goals"),
        finish: ids.pages.get("ready"),
      },
    },
    general: {
      default: {
        dispatchActions: [
          { action: "like" },
          { action: "comment" },
          { action: "bookmark" },
          { action: "task-global", condition: "user is admin" },
        ],
        inbox: "show",
      },
    },
    card: {
      coaches: { title: ":first :last", description: "Coach since :createdAt" },
      default: { title: ":first :last", description: ":timezone" },
    },
    home: { default: { layout: homeLayout } },
    roster: {
      default: {
        query: [
          { title: "Everyone", query: "all users" },
          { title: "Coaches", query: "given groups [coaches]" },
          { title: "People I follow", query: "following as current" },
          { title: "My cohort", query: "cohort as current" },
        ],
      },
    },
    profile: {
      coaches: {
        header: [":name", "Coach since :createdAt", ":email", ":mobile"],
        actionConfig: contact,
        tabs: tabs.filter(({ title }) => title !== "Figures"),
      },
      default: {
        header: [":name", "{about.motto}", ":timezone"],
        headerByGroup: {
          coaches: [":name", "{about.motto}", ":email", ":mobile", ":dob", ":timezone"],
        },
        actionConfig: contact.map((entry) =>
          ["mobile", "email"].includes(entry.action) ? { ...entry, condition: forCoaches } : entry,
        ),
        tabs,
      },
    },
  };
}
