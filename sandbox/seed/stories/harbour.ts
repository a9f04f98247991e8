/*
 * Builds the sample content of one organisation as a single OrgStory constant: plain data, apart
 * from the tracker list, which is put together from the shared trackerSeeds and three entries
 * defined here. That work runs once, when the module loads, so the constants above harbourStory
 * have to be initialised before it. The parts then refer to one another by plain strings: a post's
 * lane names a swimlane handle, while shortcuts, figures, home tiles and programs name tracker
 * handles. Renaming a handle therefore means changing its uses too. The sample functions are only
 * stored here; whoever calls them passes in the random helper.
 */
import { type TrackerSeed, trackerSeeds } from "../trackers";
import type { OrgStory } from "./OrgStory";

/**
 * Handles of the shared seeds that this story takes over unchanged. The filter in harbourStory
 * walks trackerSeeds and tests each handle against this list, so the result keeps the order of the
 * seeds, and reordering the names here changes nothing. A name that matches no seed is dropped
 * without an error. Shortcuts, figures, charts and programs further down refer to "mood",
 * "workout", "goals" and "breathing", so removing one of these leaves references to a tracker that
 * the story no longer contains. Keep "intake" out of the list: leadership already brings its own
 * version, and the handle would then appear twice.
 */
const wellBeing = ["mood", "workout", "sleep", "call", "goals", "breathing", "coachNote"];

/**
 * Answer options for the intake question, used three times below: as the enum, as the source of
 * the default, and as the pool that sample picks from. Sharing one array keeps the three in step,
 * so a new option can be chosen and also turns up in sample entries without a second edit.
 * Position matters for the first element only, because the default is goals[0], at present "Lead
 * my first team"; putting another option in front of it changes the preselected answer. The
 * "goals" string in wellBeing is a tracker handle and has nothing to do with this constant.
 */
const goals = ["Lead my first team", "Delegate more", "Handle conflicts", "Find time to think"];

/**
 * Trackers placed ahead of the shared ones. The first is a copy of the "intake" seed with its own
 * questions: the spread has to come first, because later keys win, and properties is replaced as a
 * whole, not merged, so none of the seed's questions remain. Other keys, the handle among them,
 * carry over. The copy is a new object, which leaves the seed untouched for willowStory, where
 * trackerSeeds is used as it is. A seed with that handle must exist: the exclamation mark checks
 * nothing at run time, and spreading undefined would add no keys, leaving an entry without a
 * handle.
 */
const leadership: TrackerSeed[] = [
  {
    ...trackerSeeds.find(({ handle }) => handle === "intake")!,
    properties: {
      goal: {
        title: "What brings you here?",
        enum: goals,
        default: goals[0],
        $capture: { as: "radio" },
        $display: { as: "text" },
      },
      people: {
        title: "How many people do you lead?",
        type: "number",
        $capture: { as: "number" },
        $display: { as: "numeral", format: "0" },
      },
    },
    // Replaces the sample function that came with the seed, which is needed because properties was
    // replaced as well: the keys returned here have to be the property names above, goal and
    // people. A result could be { goal: "Delegate more", people: 7 }. Picking from goals
    // guarantees a value that the enum allows. The people property declares no minimum or maximum,
    // so the span of 2 to 24 is set only by this call. The parentheses around the braces matter,
    // since without them the arrow function would read the braces as its body and not as the
    // object to return.
    sample: (random) => ({ goal: random.pick(goals), people: random.between(2, 24) }),
  },
  {
    handle: "oneToOne",
    name: "One-to-one",
    icon: "far fa-comments",
    color: "#33658a",
    group: "team",
    displayFormat: "{values.topic}",
    description: "Two lines after the talk are worth more than an hour of minutes.",
    properties: {
      topic: { title: "What was it about?", $capture: { as: "text" }, $display: { as: "header" } },
      listened: {
        title: "How much did you listen?",
        type: "number",
        minimum: 0,
        maximum: 10,
        default: 5,
        enum: ["hardly", "all the time"],
        $capture: { as: "range" },
        $display: { as: "chart", max: 10, color: "blue", show: "percentage" },
      },
      next: { title: "What did you agree on?", $capture: { as: "block" }, $display: { as: "block" } },
    },
    // Makes up one entry whose keys match the three properties above. The topic also fills
    // displayFormat through {values.topic}, so renaming that key means changing both places. The
    // numbers passed for listened, 4 and 9, lie inside the declared 0 to 10; the home chart picks
    // values.listened, takes the mean and fixes its axis to the same 0 to 10, so entries of 4, 6
    // and 8 would give a point at 6. Topic and next are drawn independently, which allows 6 times
    // 4, or 24, pairings: a new sentence in either list has to make sense beside each one in the
    // other.
    sample: (random) => ({
      topic: random.pick([
        "Workload before the launch",
        "A raise, and what it takes",
        "Back from parental leave",
        "Tension with the sales team",
        "First month in the new role",
        "Wants to lead a project",
      ]),
      listened: random.between(4, 9),
      next: random.pick([
        "She drops the weekly report. Nobody will miss it.",
        "He presents to the board himself, I sit at the back.",
        "We look at it again in two weeks.",
        "I talk to finance by Friday.",
      ]),
    }),
  },
  {
    handle: "feedback",
    name: "Feedback I got",
    icon: "far fa-comment-dots",
    color: "#e0a030",
    group: "team",
    displayFormat: "{values.said}",
    description: "Write it down before you explain it away.",
    properties: {
      said: { title: "What did they say?", $capture: { as: "text" }, $display: { as: "header" } },
      useful: {
        title: "How useful is it?",
        type: "number",
        maximum: 5,
        default: 4,
        $capture: { as: "stars" },
        $display: { as: "value" },
      },
    },
    // Makes up one entry for the two properties above, with said also filling displayFormat
    // through {values.said}. The bounds given for useful, 3 and 5, stay within the declared
    // maximum of 5 and surround the default of 4; if the maximum is lowered, the upper bound here
    // has to follow, because nothing in this function reads it from the property. The home section
    // uses this tracker only with size(ls) and picks neither value, so changing the quotes or the
    // range affects the entries themselves and not a figure there. The curly quotation marks are
    // part of the text, as these are other people's words.
    sample: (random) => ({
      said: random.pick([
        "“You answer before I have finished.”",
        "“I always know where I stand with you.”",
        "“Your e-mails at midnight stress me.”",
        "“Thank you for backing me in that meeting.”",
        "“I'd like to hear more often why.”",
      ]),
      useful: random.between(3, 5),
    }),
  },
];

/** A school for people who lead others. */
export const harbourStory: OrgStory = {
  isForFamilies: false,
  trackers: [...leadership, ...trackerSeeds.filter(({ handle }) => wellBeing.includes(handle))],
  swimlanes: [
    { handle: "news", name: "Academy news", icon: "far fa-bullhorn", color: "#283b6b" },
    { handle: "reading", name: "Worth reading", icon: "far fa-book", color: "#758e4f" },
    { handle: "lessons", name: "Lessons learned", icon: "far fa-lightbulb", color: "#e0a030" },
    {
      handle: "questions",
      name: "Ask the circle",
      icon: "far fa-question-circle",
      color: "#6d597a",
      share: "private",
    },
  ],
  titles: [
    "Team lead",
    "Head of production",
    "Founder",
    "Head nurse",
    "School principal",
    "Product owner",
    "Chief of staff",
    "Studio manager",
    "Ship's captain",
    "Head of sales",
    "Orchestra manager",
    "Fire chief",
  ],
  posts: [
    {
      lane: "lessons",
      title: "The walk that replaced a meeting",
      text: "Forty minutes along the water with my quietest colleague. She has been carrying the best idea of the year around with her since spring, and nobody had ever asked.",
      pictures: ["landscape"],
      labels: ["milestone"],
      replies: [
        "Which idea? Tell us!",
        "Walking side by side makes honest. I do my appraisals like that.",
        "Stealing this for tomorrow.",
        "And the quiet ones never interrupt you in return.",
      ],
    },
    {
      lane: "news",
      title: "Mentors' evening tonight",
      text: "Three short stories about decisions that went wrong, and soup. Doors open at six, the first story begins when everybody has a bowl. Will you be there?",
      hour: 18,
      asks: "answer",
      replies: ["With a story of my own, if there's room.", "Is the harbour room open again?"],
    },
    {
      lane: "reading",
      title: "What I took from “The first silence”",
      text: "Three notes from the weekend, for those who won't find the time:\r\n\r\n1. Whoever speaks first sets the limits of the answer. Ask, then count to seven.\r\n2. A team copies how you treat mistakes, not what you say about them.\r\n3. “Any questions?” is no question. “What did I leave out?” is one.\r\n\r\nThe chapter about handing over is the best, and it is only eleven pages long. The book lies in the library corner, with my pencil marks. Please add yours.",
      pictures: ["desk"],
      labels: ["tip"],
      replies: ["Counting to seven is brutal. It works.", "Number three is on my screen now."],
    },
    {
      lane: "news",
      text: "Six seconds from the boat with the spring group. They had no signal and two days of good talks.",
      pictures: ["film"],
      replies: ["We miss it already.", "Sign me up for the next one."],
    },
    {
      lane: "news",
      text: "The new agreement on confidentiality in our circles is in the notebook. It's half a page. Please confirm that you have read it.",
      asks: "confirm",
    },
    {
      lane: "questions",
      text: "What did your last one-to-one teach you? Write it down in two lines, we'll read them together on Thursday.",
      asks: "response",
      tracker: "oneToOne",
      replies: ["Mine will need three lines."],
    },
    {
      lane: "lessons",
      text: "I cancelled our longest meeting for a month to see who would miss it. Nobody did.",
      pictures: ["desk"],
      replies: ["Brave! What did you do with the hour?", "Trying this on Monday."],
    },
    {
      lane: "news",
      text: "The next “First hundred days” group is full. We have opened a second one, with the same mentors.",
      replies: ["Thank you! I was number three on the waiting list."],
    },
    {
      lane: "questions",
      text: "Two of my best people don't talk to each other. Do I step in, or do I wait?",
      replies: [
        "Step in early, but with questions. I waited, and it cost me both.",
        "Invite them to solve one small thing together first.",
      ],
    },
    {
      lane: "reading",
      text: "Twenty pages about listening that changed how I run one-to-ones. I put the summary in the notebook.",
      pictures: ["desk"],
      replies: ["Read it on the train. Missed my stop."],
    },
    {
      lane: "lessons",
      text: "Said “I don't know” in front of the whole department. The best discussion of the year followed.",
      pictures: ["landscape"],
      replies: ["This takes more courage than any plan."],
    },
    {
      lane: "news",
      text: "Our harbour room is back after the renovation. Better chairs, same view.",
      pictures: ["landscape"],
    },
    {
      lane: "questions",
      text: "How do you protect time to think? My calendar looks like a brick wall.",
      replies: ["Two mornings a week are called “workshop”. It's a workshop with myself."],
    },
    {
      lane: "lessons",
      text: "Delegated the budget talk to my deputy. She got more than I ever did.",
      pictures: ["desk"],
      replies: ["And now she does it every time, I hope?", "Lovely. Tell her we said so!"],
    },
    {
      lane: "reading",
      text: "A short text about saying no without making enemies. Three sentences from it are on my wall now.",
      replies: ["Which three?"],
    },
    {
      lane: "news",
      text: "Mentors wanted: if you finished a program here, somebody new would love an hour of your time each month.",
      replies: ["Count me in.", "Me too. Somebody did it for me."],
    },
    {
      lane: "lessons",
      text: "I asked each person in the team what I should stop doing. Short list, long evening.",
      replies: ["The most useful question there is."],
    },
    {
      lane: "questions",
      text: "First appraisal talks next week. What do you wish you had known before yours?",
      replies: [
        "Begin with what went well, and mean it.",
        "Leave half an hour between two talks. You will need it.",
      ],
    },
    {
      lane: "reading",
      text: "An interview with a ship's captain about calm voices in loud moments. Nine minutes, no jargon.",
    },
    {
      lane: "lessons",
      text: "We now end meetings ten minutes early. People arrive at the next one as human beings.",
      replies: ["Stolen, with thanks."],
    },
    {
      lane: "news",
      text: "Thank you for the lively evening about remote teams! The slides are in the notebook.",
      replies: ["The best part was the hallway afterwards."],
    },
  ],
  notes: [
    "Listened for ten minutes without giving advice. Hard.",
    "Left the office before the cleaners came.",
    "Wrote three thank-you notes by hand.",
    "No e-mails after eight. The world still turns.",
    "Let the silence in the meeting stand. Somebody filled it with a good idea.",
    "Had lunch with the newest colleague.",
    "Said no to a project. Slept well.",
    "Lost my patience once. Apologised the same day.",
    "Read for half an hour before the first call.",
    "Walked to the client instead of taking a taxi.",
    "My deputy ran the week. I only watched.",
    "Asked for help with the board paper.",
  ],
  motifs: ["desk", "landscape"],
  managedChannels: [
    {
      handle: "support",
      name: "Academy office",
      icon: "far fa-life-ring",
      color: "#283b6b",
      description: "Bookings, invoices and everything that does not work",
      welcome: "How can we help? We answer within a day.",
    },
    {
      handle: "mentor",
      name: "Ask a mentor",
      icon: "far fa-compass",
      color: "#e0a030",
      description: "A second opinion from somebody who has been there",
      welcome: "What is on your mind?",
    },
  ],
  conversations: [
    [
      "Could we go through the agenda for the mentors' evening?",
      "Of course. I'd begin with the stories and end with the numbers.",
      "Good. Then people stay awake for the important part.",
    ],
    [
      "The talk with my boss is tomorrow. I'm nervous.",
      "What is the one sentence that you want to have said?",
      "That I want the team, not only the title.",
      "Say exactly that, in the first five minutes.",
    ],
    [
      "I tried your question about what to stop doing.",
      "And?",
      "They want fewer slides. All of them.",
      "A team that agrees! Treasure it.",
    ],
    [
      "Can we move our call to Friday? I have to be at school for my son.",
      "Friday at eleven is yours. Enjoy the school play.",
    ],
    [
      "Somebody resigned today. I did not see it coming.",
      "I'm sorry. Do you want to talk now or let it settle first?",
      "Tomorrow, please. Tonight I write down what I missed.",
    ],
    [
      "I got the department!",
      "Congratulations! Nobody worked harder for it. How do you feel?",
      "Tall and terrified.",
    ],
  ],
  supportCases: [
    [
      "Can I bring a colleague to the evening about remote teams?",
      "Yes, there is room for two guests. What's the name for the badge?",
    ],
    [
      "The invoice needs our order number.",
      "Thank you, the new one goes out today. Shall we keep the number for the next ones?",
      "Yes, please.",
    ],
    ["Where do I find the slides?", "In the notebook, under “Evenings”.", "Found them, thank you!"],
  ],
  circle: {
    name: "Lunch circle",
    icon: "far fa-mug-hot",
    talk: [
      "Tuesday, half past twelve, the usual table?",
      "Yes! I have a story about a spreadsheet.",
      "Only if it has a happy ending.",
      "It has a lawyer in it.",
      "I'll be there early.",
    ],
  },
  group: {
    name: "Mentors",
    icon: "far fa-compass",
    talk: [
      "Three new people are looking for a mentor. Who has an hour a month?",
      "I can take one, best somebody from production.",
      "Then I take the doctor.",
      "Wonderful, I'll introduce you to each other tomorrow.",
    ],
  },
  announcements: [
    "Welcome to the new group! Your first call is in the calendar.",
    "The harbour room is open again. Come by for a coffee.",
  ],
  pages: [
    {
      handle: "listening",
      name: "Listening in one-to-ones",
      display:
        "<h3>Listening in one-to-ones</h3><ul><li>Ask one question and wait</li><li>Repeat what you understood</li><li>Give advice only when asked for it</li></ul>",
    },
    {
      handle: "delegating",
      name: "Delegating without hovering",
      display:
        "<h3>Delegating without hovering</h3><p>Agree on the result and the date, and on when you will talk in between. Then keep away.</p>",
    },
  ],
  droplets: [
    {
      handle: "questions",
      name: "Questions for a one-to-one",
      description: "The reminder before each talk brings one of them",
      rows: [
        ["Opening", "What would make this half hour worth it for you?"],
        ["Load", "What could you stop doing without anybody noticing?", "every second week"],
        ["Growth", "Which task would you like to take from me?", "monthly"],
        ["Team", "Who has helped you lately, and do they know?"],
        ["Honesty", "What do I do that makes your work harder?", "monthly"],
        ["Closing", "What have we agreed, in your words?"],
      ],
    },
    {
      handle: "shelf",
      name: "The shelf by the lift",
      description: "Books that may be borrowed",
      rows: [
        ["On listening", "Second copy, full of pencil marks"],
        ["Meetings that end", "Thin. Read it on the train.", "lent out"],
      ],
    },
  ],
  shortcuts: [
    { title: "How are you today?", icon: "far fa-smile", tracker: "mood" },
    { title: "After a one-to-one", icon: "far fa-comments", tracker: "oneToOne" },
    { title: "Note some feedback", icon: "far fa-comment-dots", tracker: "feedback" },
  ],
  figures: [
    { icon: "far fa-comments", title: "With the team", handles: ["oneToOne", "feedback"] },
    { icon: "far fa-leaf", title: "For yourself", handles: ["mood", "workout", "breathing", "goals"] },
  ],
  home: {
    image: "lake.svg",
    shades: ["#e8ebf3", "#b4bfdb", "#283b6b, white"],
    today: [
      {
        title: "Talk to one person",
        tracker: "oneToOne",
        apply: "size(ls)",
        instruction: "Ten minutes, and no slides.",
        complete: "Two lines are worth more than an hour of minutes.",
        goal: 1,
        color: "#283b6b",
      },
      {
        title: "Ask for feedback",
        tracker: "feedback",
        apply: "size(ls)",
        instruction: "“What should I do less of?”",
        complete: "Good. Sleep on it before you explain it away.",
        goal: 1,
        color: "#9a6a12",
      },
      {
        title: "Breathe before you answer",
        tracker: "breathing",
        apply: "size(ls)",
        instruction: "Three minutes with the door closed.",
        complete: "Your next meeting will notice.",
        goal: 1,
        singular: "Once today",
        plural: "times today",
        image: "dusk.svg",
      },
    ],
    charts: [
      {
        heading: "How much you listened",
        title: "Out of ten",
        tracker: "oneToOne",
        pick: "values.listened",
        apply: "mean(ls)",
        hasGaps: true,
        settings: { "yAxis[0].min": 0, "yAxis[0].max": 10 },
      },
      { heading: "Minutes of movement", title: "Minutes", tracker: "workout", pick: "values.minutes" },
    ],
    week: [
      { title: "One-to-ones", tracker: "oneToOne", apply: "size(ls)" },
      { title: "Feedback", tracker: "feedback", apply: "size(ls)" },
      { title: "Minutes of movement", tracker: "workout", pick: "values.minutes" },
      { title: "Mood", tracker: "mood", pick: "values.mood", apply: "mean(ls)", format: "0.0" },
    ],
  },
  programs: {
    main: {
      handle: "hundred-days",
      name: "First hundred days",
      duration: 100,
      color: "#283b6b",
      sku: "LEAD-100",
      description: "For people who lead a team for the first time, with a mentor who has done it.",
      days: ["Arrive", "Listen", "Decide", "Delegate", "Explain", "Rest", "Look back"],
      daily: [
        { tracker: "mood", title: "How are you today?", icon: "fa-smile" },
        { tracker: "oneToOne", title: "Talk to one person of your team", icon: "fa-comments" },
      ],
      weekly: { tracker: "goals", title: "Plan your week", icon: "fa-bullseye" },
    },
    short: {
      handle: "hard-talks",
      name: "Hard talks, well led",
      duration: 28,
      color: "#b5793d",
      sku: "TALK-4",
      description: "Four weeks of practice for the conversations that everybody puts off.",
      days: ["Prepare", "Begin", "Listen", "Disagree", "Agree", "Rest", "Follow up"],
      daily: [
        { tracker: "feedback", title: "Ask for one piece of feedback", icon: "fa-comment-dots" },
        { tracker: "breathing", title: "Breathe before the talk", icon: "fa-wind" },
      ],
      weekly: { tracker: "goals", title: "Plan your week", icon: "fa-bullseye" },
    },
  },
};
