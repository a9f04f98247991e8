import { ExerciseForms } from "./ExerciseForms";
import { exerciseSections } from "./exerciseSections";

export default exerciseSections(ExerciseForms.prePostProfileList, "reps");
