/** The languages in which queries and conditions are written. Admins have no other description of them. */
export type HelpSection = { title: string; blocks: readonly string[] };

const programDates: HelpSection = {
  title: "Program date ranges",
  blocks: [
    `program starting [Date range] with [states]
program ending [Date range] with [states]
states = active|completed|graduated|
withdrawn|incomplete|refunded`,
  ],
};

const peopleOrder: HelpSection = {
  title: "Sort",
  blocks: [
    `sort by <field> asc?|desc?
Fields: last, first, name, start, end`,
  ],
};

/** How people are searched, in each language that selects them. */
const peopleSearch: readonly HelpSection[] = [
  {
    title: "Search",
    blocks: [`where [keyword op '..match..' c?]* c: or | and`],
  },
  {
    title: "Keywords",
    blocks: [
      `any, name, first, last,
email, phone, timezone, id,
membership, external, login,
joined`,
    ],
  },
  {
    title: "Operators",
    blocks: [
      `is, not, starts, ends, contains,
empty, before, after`,
    ],
  },
];

/** Selects dispatches. */
export const dispatchQueryHelp: readonly HelpSection[] = [
  {
    title: "Query format",
    blocks: [
      `Qualifier*, Range? Search? Sort? Limit? Status?
- No range returns a stream from today desc
limited to one year
- Range returns from start~end asc`,
    ],
  },
  {
    title: "Qualifiers - which users or swimlanes",
    blocks: [
      `all users
given users [..id|email list]
given author [..id|email list]
current user
current user [cohort|program|following|followers]
given|except groups [..id|handle list]
given|except user-labels [..handle list]
given batch [.. batch id]
given service [.. service id]`,
      `given programs [..id|handle list]
given cohorts [..id list]`,
      `all swimlanes
given|except swimlanes [..id|handle list]`,
      `given shares [..id list]`,
    ],
  },
  {
    title: "Trackers, Labels - what kind of dispatch",
    blocks: [
      `all trackers
given|except trackers [..id|handle list]
no trackers
given tracker-group [handle list]
.. on user|swimlane`,
      `given|except dispatch-labels [..handle list]`,
    ],
  },
  {
    title: "Security level",
    blocks: [
      `given security [..opts]
all security
opts: public, private, admin, org`,
    ],
  },
  {
    title: "Events - filter by dispatch events",
    blocks: [
      `given events Events* Payload? [..user|email list]
Events: answer|confirm|like|bookmark|
process|participant|leader|organizer
Payload: yes, no, undecided`,
      `given|except dispatch-labels [..handle list]`,
    ],
  },
  {
    title: "Search",
    blocks: [
      `where [e] [op] "literal" [c]?
e: body | state
op: contains, starts, ends, is, not
c: and | or`,
    ],
  },
  {
    title: "Range",
    blocks: [
      `from today|past|future|all time
from [date] to [date]
from [date] to [measure] [period]
from [date] as [period]
from [measure] to [measure] [period]
(without range results in stream)`,
    ],
  },
  {
    title: "Date formats",
    blocks: [
      `YYYY-MM-DD, YYYY-MM,
YYYY-Month, Today`,
    ],
  },
  {
    title: "Measure",
    blocks: [`+|-[Number]`],
  },
  {
    title: "Period",
    blocks: [
      `day|week|isoWeek|month|year
days|weeks|isoWeeks|months|years`,
    ],
  },
  {
    title: "Sort",
    blocks: [
      `asc|desc
asc|desc created|updated|when`,
    ],
  },
  {
    title: "Limit",
    blocks: [`limit [Number]`],
  },
  {
    title: "Status",
    blocks: [`status in [active, draft]`],
  },
  {
    title: "Examples",
    blocks: [
      `all swimlanes
all users from today to +7 days
all users from -7 to +7 days
all users from today as day
given labels[public]
all users where body is "hi"`,
    ],
  },
];

/** Selects people. */
export const userQueryHelp: readonly HelpSection[] = [
  {
    title: "Query format",
    blocks: [
      `[Qualifier.* ,|^] [Search.?] [Sort.?]
Multiple qualifers can be provided with ,|^
comma = OR, caret = AND`,
    ],
  },
  {
    title: "Queries",
    blocks: [
      `all users
all admin
current user
id:<some user id>
given|except users [..id|email list]
given|except groups [..id|handle list]
given|except channels [..id|handle list]
given|except labels [..handle list]
given|except programs [..id|handle list]
given|except kind [..id|handle list]
given|except active [..id|handle list]
given cohorts [..id list]
followers as current|id
following as current|id
direct as current|id
related as current|id
cohort as current|id
program as current|id`,
    ],
  },
  programDates,
  {
    title: "State",
    blocks: [
      `status = any
status = active
status = retired
participant = member
participant = trainer
participant = observer
participant-state in [states]`,
    ],
  },
  ...peopleSearch,
  peopleOrder,
];

/** Counts who recorded how much. */
export const statsQueryHelp: readonly HelpSection[] = [
  {
    title: "Query format",
    blocks: [`[User], [Tracker] [Crit] [Rng] [Filter]? [Sort]?`],
  },
  {
    title: "User selection",
    blocks: [
      `all users
given users [..id list]
current user`,
      `given programs [..id|handle list]
given cohorts [..id list]`,
      `given labels [..handle list]`,
    ],
  },
  {
    title: "Tracker selection",
    blocks: [
      `all trackers
given|except trackers [..id|handle list]
no trackers
.. on user|swimlane`,
    ],
  },
  {
    title: "Criteria",
    blocks: [
      `all
exists
empty`,
    ],
  },
  {
    title: "Range",
    blocks: [
      `from date to date
from date to measure period
from date as period
from measure to measure period
from past
from future`,
    ],
  },
  {
    title: "Date formats",
    blocks: [
      `YYYY-MM-DD, YYYY-MM,
YYYY-Month`,
    ],
  },
  ...peopleSearch,
  {
    title: "Sort",
    blocks: [
      `sort by [field]
Field: name, first, last`,
    ],
  },
  {
    title: "Examples",
    blocks: [`all users, given tracker [test] empty from today`],
  },
];

/** Selects those who take part in programs. */
export const programQueryHelp: readonly HelpSection[] = [
  {
    title: "Query format",
    blocks: [
      `[Qualifier.* ,|^] [Search.?] [Sort.?] [Limit.?]
Multiple qualifers can be provided with ,|^
comma = OR, caret = AND`,
    ],
  },
  programDates,
  {
    title: "Program queries",
    blocks: [
      `given|except programs [..id|handle list]
given|except kind [..id|handle list]`,
    ],
  },
  {
    title: "User scoping",
    blocks: [
      `all users
all admin
current user
id:<some user id>
given|except users [..id|email list]
given|except groups [..id|handle list]
given|except channels [..id|handle list]
given|except labels [..handle list]
given|except active [..id|handle list]
given cohorts [..id list]
followers as current|id
following as current|id
direct as current|id
related as current|id
cohort as current|id
program as current|id`,
    ],
  },
  {
    title: "State",
    blocks: [
      `status = any
status = active
status = retired
participant = member
participant = trainer
participant = observer`,
    ],
  },
  ...peopleSearch,
  peopleOrder,
];

/** What decides who sees or does something. */
export const conditionHelp: readonly HelpSection[] = [
  { title: "Condition expressions", blocks: [] },
  {
    title: "Operators",
    blocks: [
      `( expression )
or | and
is | not | exists | empty
includes | excludes
> | < | >= | <= | !=`,
    ],
  },
  {
    title: "Objects",
    blocks: [
      `user: session user
values: based on input
dispatch: dispatch
profile: name, first, last,
timezone, email, role,
locale, translate, gender,
genderDetail, age
user program
user active program
user active program-group
attribute*: attribute path
*dispatch only`,
    ],
  },
  {
    title: "Functions",
    blocks: [`#now, #random, #version, #platform`],
  },
  {
    title: "Examples",
    blocks: [
      `(3 is 3) and (1 not 1 or 2 is 2)
test in [hey, ok, test]
user is admin
user is self
user is other
user program includes [handles]
user group includes [handles]
user label includes [handles]
user membership includes [strings]
user membership is string
user active program exists
user active program includes [handles]
user active program-group includes [handles]
profile.gender is 'female'
profile.age < 30
#platform is android
#platform is ios
#platform is web
#platform not web
#version > 3.0.100
#version >= 3.0.0
values.field is 'something'
#now < 16:00
#now < 2020-08-01
#random 1 / 2`,
    ],
  },
];
