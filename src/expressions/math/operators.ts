import { isEqual, isTrue, ofEach, ofNumbers } from "./values";

/** What the signs between two values calculate. Expressions may also call them by name: "mod(a, b)". */
export const operators = {
  add: ofNumbers((left, right) => left! + right!),
  subtract: ofNumbers((left, right) => left! - right!),
  multiply: ofNumbers((left, right) => left! * right!),
  divide: ofNumbers((left, right) => left! / right!),
  mod: ofNumbers((left, right) => (right === 0 ? left : left! - right! * Math.floor(left! / right!))),
  pow: ofNumbers((left, right) => left! ** right!),

  equal: ofEach(isEqual),
  unequal: ofEach((left, right) => !isEqual(left, right)),
  smaller: ofNumbers((left, right) => left! < right! && !isEqual(left, right)),
  smallerEq: ofNumbers((left, right) => left! <= right! || isEqual(left, right)),
  larger: ofNumbers((left, right) => left! > right! && !isEqual(left, right)),
  largerEq: ofNumbers((left, right) => left! >= right! || isEqual(left, right)),

  and: ofEach((...values) => values.every(isTrue)),
  or: ofEach((...values) => values.some(isTrue)),
  xor: ofEach((left, right) => isTrue(left) !== isTrue(right)),
};
