import { cellKind } from "../CellKind";

/** Cells that show people. */
export const peopleKinds = {
  attributes: cellKind({
    load: () => import("./MarkupAttributes"),
    shapes: {
      query: "a text",
      attributes: "a list of records",
      profile: "a record",
      config: "a record",
    },
    needs: [
      ["attributes", "profile", "config"],
      ["query", "profile", "config"],
    ],
    rows: { setting: "attributes", shape: "a list of records, each with an attribute" },
    samples: [
      {
        title: "About me",
        display: { span: 4, textSize: "120%" },
        query: "given user [$context]",
        variant: "profile",
        profile: { name: ":first :last", zone: ":timezone" },
        attributes: [{ source: "about.motto" }, { source: "about.sport" }, { source: "diet.kind" }],
      },
    ],
  }),
  grid: cellKind({
    load: () => import("./MarkupGrid"),
    shapes: {
      grid: "a record",
      "grid.users": "a text",
      "grid.dispatches": "a text",
      "grid.fields": "a list of records",
    },
    needs: ["grid.users"],
    samples: [
      {
        title: "My clients",
        grid: {
          users: "all users limit 4",
          dispatches: "all users, all trackers, all security from -7 to +0 days",
          fields: [
            {
              render: "attributes",
              attributes: [{ source: "about.motto" }, { source: "$user.timezone", title: "Lives in" }],
            },
            { render: "metrics", trackers: ["sleep"], show: { hours: ["Slept"], quality: ["Quality"] } },
            { render: "images", trackers: ["weeklyPhoto", "meal"], takeRight: 2, width: 200 },
            {
              render: "dispatch",
              title: "Today",
              trackers: ["mood"],
              match: "YYYY-MM-DD",
              createTracker: "mood",
            },
          ],
        },
      },
    ],
  }),
  groups: cellKind({
    load: () => import("./MarkupGroups"),
    shapes: { behavior: "a list of records", "options.except": "a list", "options.back": "a record" },
    samples: [
      {
        title: "Your groups",
        display: { span: 4 },
        empty: "No groups yet. Your coach can invite you to one.",
      },
    ],
  }),
  roster: cellKind({
    load: () => import("./MarkupRoster"),
    needs: ["query"],
    samples: [
      {
        title: "Who is who",
        display: { span: 4, height: 360 },
        query: [
          { title: "Everyone", query: "all users" },
          { title: "Coaches", query: "given groups [coaches]" },
        ],
      },
    ],
  }),
  users: cellKind({
    load: () => import("./MarkupUsers"),
    samples: [{ title: "Find somebody", display: { span: 6 } }],
  }),
};
