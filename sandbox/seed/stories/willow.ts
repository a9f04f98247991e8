import { trackerSeeds } from "../trackers";
import type { OrgStory } from "./OrgStory";

/** A practice that helps people to eat, move and sleep better. */
export const willowStory: OrgStory = {
  isForFamilies: true,
  trackers: trackerSeeds,
  swimlanes: [
    { handle: "news", name: "News", icon: "far fa-bullhorn", color: "#33658a" },
    { handle: "recipes", name: "Recipes", icon: "far fa-utensils", color: "#758e4f" },
    { handle: "movement", name: "Movement", icon: "far fa-running", color: "#c8553d" },
    { handle: "wins", name: "Small victories", icon: "far fa-trophy", color: "#f6ae2d" },
    {
      handle: "questions",
      name: "Ask a coach",
      icon: "far fa-question-circle",
      color: "#6d597a",
      share: "private",
    },
  ],
  titles: [
    "",
    "",
    "",
    "Runner",
    "Parent of three",
    "Night nurse",
    "Student",
    "Gardener",
    "Baker",
    "Violinist",
    "Grandparent",
    "Bus driver",
    "Teacher",
    "Beekeeper",
    "Carpenter",
    "Shift worker",
    "Cyclist",
    "Retired and busy",
  ],
  posts: [
    {
      lane: "wins",
      text: "Ran 5 km without stopping. Slowly, but without stopping!",
      replies: ["Slowly counts double.", "I remember your first 500 metres. So proud of you!"],
    },
    {
      lane: "news",
      text: "The next “Four calm weeks” starts soon. There are eight places left, so talk to your coach if you feel like it.",
      replies: ["Signed up. My phone is already afraid."],
    },
    {
      lane: "recipes",
      text: "Roasted carrots with yoghurt and dill: 25 minutes, one tray, no washing-up worth mentioning.",
      replies: [
        "Made them tonight with a little honey. Gone in five minutes.",
        "Does it work with parsnips?",
      ],
    },
    {
      lane: "questions",
      text: "What do you eat before an early workout?",
      replies: [
        "Half a banana, and the real breakfast afterwards.",
        "Nothing but water for anything under an hour.",
      ],
    },
    {
      lane: "movement",
      text: "Sunday run at the river, easy pace, everybody comes back together. We meet at nine at the boathouse.",
      replies: [
        "I'm in, and I bring my neighbour.",
        "Is easy pace really easy?",
        "We stop for ducks. That easy.",
      ],
    },
    {
      lane: "wins",
      text: "First night of seven hours in weeks. The phone slept in the kitchen.",
      replies: ["Mine moves out tonight, too."],
    },
    {
      lane: "news",
      text: "Our kitchen gets a new stove on Friday. The cooking class moves to Saturday morning, same place, same aprons.",
    },
    {
      lane: "recipes",
      text: "White bean soup that tastes like somebody's grandmother made it. The secret is a rind of cheese in the pot.",
      replies: ["My grandmother confirms.", "For how long does the rind stay in?"],
    },
    {
      lane: "movement",
      text: "Ten minutes of mobility for people who sit a lot. Do it once today and notice tomorrow morning.",
      replies: ["My shoulders would like to thank you."],
    },
    {
      lane: "wins",
      text: "Thirty days without the lift. Fifth floor, by the way.",
      replies: [
        "That's the height of a small mountain by now!",
        "I live on the second floor and have no excuse left.",
      ],
    },
    {
      lane: "questions",
      text: "How do you keep going on business trips? Hotel breakfasts are my weak spot.",
      replies: ["Plate first with fruit and eggs, then sit down. The buffet is further away than you think."],
    },
    {
      lane: "news",
      text: "Welcome to the eleven people who joined this month! Say hello in the chat, we don't bite.",
      replies: ["Hello from Lisbon!", "Thank you for the warm welcome."],
    },
    {
      lane: "recipes",
      text: "Overnight oats for a week: mix 300 g of oats with chia and cinnamon, and add milk each evening.",
      replies: ["Grated apple makes it perfect."],
    },
    {
      lane: "movement",
      text: "The pool gave our swimming group two more lanes on Wednesdays. Beginners get the one by the wall.",
      replies: ["See you at the wall!"],
    },
    {
      lane: "wins",
      text: "My daughter asked for seconds of the lentils. I call that a victory.",
      replies: ["That's not a victory, that's a miracle.", "Recipe, please!"],
    },
    {
      lane: "questions",
      text: "Does anybody have a good snack recipe without nuts?",
      replies: ["Roasted chickpeas with paprika. Make twice as many as you think."],
    },
    {
      lane: "movement",
      text: "New in the studio: a gentle class for sore backs, Tuesdays at six. Bring socks and curiosity.",
    },
    {
      lane: "news",
      text: "A member asked for quieter notifications. You can now choose what you hear about in your settings.",
      replies: ["That member was me. Thank you!"],
    },
    {
      lane: "recipes",
      text: "Five-minute lunch: rye bread, cottage cheese, a tomato, too much pepper.",
      replies: ["There is no such thing as too much pepper."],
    },
    {
      lane: "wins",
      text: "Said no to overtime and yes to the evening walk. The work was still there in the morning.",
      replies: ["It always is. Well done."],
    },
    {
      lane: "movement",
      text: "Cycled to work three times this week. It takes eight minutes longer and saves my whole mood.",
      replies: ["Which way do you take? The bridge scares me."],
    },
    {
      lane: "questions",
      text: "I fall asleep at nine and wake up at three. Any ideas?",
      replies: [
        "An hour of daylight in the evening helped me, even on a grey day.",
        "Bring it to our next call, we'll look at your notes together.",
      ],
    },
    {
      lane: "recipes",
      text: "Fish in parchment: salmon, lemon, fennel, 18 minutes. Your guests will think that you can cook.",
      replies: ["They did. I told them nothing."],
    },
    {
      lane: "news",
      text: "Thank you for 214 answers to our survey! You wanted more cooking and fewer e-mails. You get both.",
    },
    {
      lane: "wins",
      text: "Carried both shopping bags up in one go. Nobody saw it, so I'm telling you.",
      replies: ["We saw it now!"],
    },
    {
      lane: "movement",
      text: "Walking meeting, first attempt: 40 minutes, two decisions, one squirrel.",
      replies: ["More squirrels in meetings, please."],
    },
    {
      lane: "recipes",
      text: "What to do with too many courgettes: grate them, salt them, squeeze them, fry them with an egg.",
    },
    {
      lane: "wins",
      text: "The doctor looked at my blood pressure, then at me, then at the numbers again. All green.",
      replies: ["This made my day.", "You worked for that every single week."],
    },
    {
      lane: "news",
      text: "The notebook has a new page about eating on the road. Print it, fold it, put it in your passport.",
      replies: ["Already in the suitcase."],
    },
    {
      lane: "questions",
      text: "Is it fine to split a workout into two halves? My lunch break is short.",
      replies: ["More than fine. Your heart doesn't read the clock."],
    },
  ],
  notes: [
    "Walked home instead of taking the bus.",
    "Prepared lunch for the next two days.",
    "Stretched while the coffee was brewing.",
    "Not my best day. That's fine.",
    "Said no to the second slice, and meant it.",
    "Tried the class for sore backs. My back approves.",
    "Two glasses of water before the first meeting.",
    "Took the long way round the lake.",
    "Cooked with my son. The kitchen will recover.",
    "Went to bed with a book instead of the news.",
    "A bit of a headache today, so only a short walk.",
    "Bought the good apples at the market.",
    "Felt hungry in the evening and made tea first. It was thirst.",
    "Danced in the kitchen. Does that count?",
    "Three flights of stairs and still able to talk.",
    "Skipped the gym and slept instead. Right decision.",
    "Packed nuts for the train and really ate them.",
    "Lunch outside, without a screen.",
    "Missed two days, back today.",
    "The new shoes are worth it.",
    "Swam eight lengths more than last week.",
    "Birthday cake at the office: one piece, enjoyed slowly.",
    "Finally found a yoga video where nobody shouts.",
    "Told a friend about my plan. Now it's real.",
  ],
  managedChannels: [
    {
      handle: "support",
      name: "Support",
      icon: "far fa-life-ring",
      color: "#33658a",
      description: "Something does not work",
      welcome: "Tell us what happened. We answer within a day.",
    },
    {
      handle: "nutrition",
      name: "Ask a nutritionist",
      icon: "far fa-apple-alt",
      color: "#758e4f",
      description: "Questions about food",
      welcome: "What would you like to know?",
    },
  ],
  conversations: [
    [
      "Hi! My week was better than I feared. Four workouts, one pizza.",
      "That is a very good ratio.",
      "Shall we talk on Thursday at ten? I have questions about breakfast.",
      "Ten is perfect. Have a look at the note I sent you before, it's short.",
      "Read it twice. Porridge it is!",
    ],
    [
      "I gave my number in the app, but it still asks for it. Does that matter for our calls?",
      "Not at all, the calls work without it. How is your knee?",
      "Much better. I managed the stairs at the station yesterday.",
      "Then let's add five minutes of cycling. Only if it feels good.",
    ],
    [
      "Could you take over my Tuesday group next week? I'm at the conference.",
      "Gladly. Do they know about the new room?",
      "I told them, but Marek will go to the old one anyway.",
      "I'll wait for him at the door.",
    ],
    [
      "I have been back from holiday for three days and can't find my rhythm.",
      "Nobody can after three days. What was the easiest habit before you left?",
      "The evening walk.",
      "Then only that one this week. We'll see about the rest on Monday.",
    ],
    [
      "Is the swimming group also for people who swim like a brick?",
      "We have a lane for bricks. It's the most cheerful one.",
      "Then I'll come on Wednesday!",
    ],
    [
      "I slept through the night. Twice!",
      "That is wonderful news! What changed?",
      "No coffee after lunch, and the window open.",
      "Write that down on your page. You will want to remember it one day.",
    ],
  ],
  supportCases: [
    [
      "I can't open the video of lesson three.",
      "Thank you for telling us. Which phone do you use?",
      "An older one. After an update it works now.",
    ],
    [
      "My invoice shows two months instead of one.",
      "You're right, and we're sorry. My colleague in accounting is looking at it today.",
    ],
    [
      "How do I change my e-mail address?",
      "Write it here, and we change it for you. Then sign in with the new one.",
      "All done, thank you!",
    ],
  ],
  circle: {
    name: "Sunday runners",
    icon: "far fa-running",
    talk: [
      "Who is in for Sunday?",
      "Me! Easy pace, please.",
      "Easy pace is the only pace I have.",
      "Nine o'clock at the boathouse, then. I bring tea.",
      "It may rain a little. We run anyway.",
    ],
  },
  group: {
    name: "Kitchen talk",
    icon: "far fa-utensils",
    talk: [
      "The lentil recipe is in the notebook now.",
      "Made it yesterday. Twice the cumin, trust me.",
      "Does it work without coriander?",
      "Parsley is fine, says my grandmother.",
      "Your grandmother should have a channel of her own.",
    ],
  },
  announcements: [
    "Welcome to everybody who is new this month! The links to our calls are in your calendar.",
    "The studio is closed on Friday morning while the new floor dries.",
    "Saturday's cooking class has two places left. We make soup for the week.",
  ],
  pages: [
    {
      handle: "breakfast",
      name: "Breakfast that lasts",
      display:
        "<h3>Breakfast that lasts</h3><p>If you are hungry again at ten, it was too small or too sweet.</p><ul><li>Something with protein</li><li>Something that grew</li><li>Ten minutes of peace</li></ul>",
    },
    {
      handle: "travel",
      name: "On the road",
      display:
        "<h3>On the road</h3><p>Pack nuts, walk to the gate, and sleep by local time from the first night on.</p>",
    },
  ],
  shortcuts: [
    { title: "How are you today?", icon: "far fa-smile", tracker: "mood" },
    { title: "Log a meal", icon: "far fa-utensils", tracker: "meal" },
    { title: "Log a workout", icon: "far fa-running", tracker: "workout" },
  ],
  figures: [
    { icon: "far fa-running", title: "Movement", handles: ["workout"] },
    { icon: "far fa-utensils", title: "Meals and water", handles: ["meal", "water"] },
    { icon: "far fa-leaf", title: "For the mind", handles: ["mood", "breathing", "goals"] },
  ],
  programs: {
    main: {
      handle: "lighter",
      name: "Lighter in twelve weeks",
      duration: 84,
      color: "#2a9d8f",
      sku: "LIGHT-12",
      description: "Small steps in food, movement and sleep, with a coach at your side.",
      days: ["Arrive", "Drink", "Move", "Sleep", "Cook", "Rest", "Look back"],
      daily: [
        { tracker: "mood", title: "How are you today?", icon: "fa-smile" },
        { tracker: "workout", title: "Move for 20 minutes", icon: "fa-running" },
      ],
      weekly: { tracker: "weeklyPhoto", title: "Weekly photo", icon: "fa-camera" },
    },
    short: {
      handle: "calm",
      name: "Four calm weeks",
      duration: 28,
      color: "#6d597a",
      sku: "CALM-4",
      description: "Ten minutes a day against the noise.",
      days: ["Breathe", "Listen", "Walk", "Write", "Let go", "Play", "Rest"],
      daily: [
        { tracker: "breathing", title: "Breathe for three minutes", icon: "fa-wind" },
        { tracker: "sleep", title: "How did you sleep?", icon: "fa-moon" },
      ],
      weekly: { tracker: "goals", title: "Plan your week", icon: "fa-bullseye" },
    },
  },
};
