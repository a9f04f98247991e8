import { readFileSync } from "node:fs";
import {
  buildSchema,
  type DocumentNode,
  defaultFieldResolver,
  execute,
  GraphQLError,
  GraphQLNonNull,
  type GraphQLResolveInfo,
  type GraphQLScalarType,
  type GraphQLSchema,
  parse,
  specifiedRules,
  type ValidationRule,
  validate,
} from "graphql";
import { Refusal, SignInFirst } from "../Refusal";
import { traits } from "../traits";
import type { Caller } from "./Caller";
import { shapeAnswers, shapeChange, shapeList, shapeReply, shapeValue } from "./shapeAnswers";

/** One function for each query and mutation field. Each names the arguments it reads. */
export type Operations = Record<string, (args: never, caller: Caller, info: GraphQLResolveInfo) => unknown>;

export type Endpoint = (body: Buffer, caller: Caller) => Promise<{ status: number; body: unknown }>;

type EndpointOptions = {
  schema: "user" | "admin";
  operations: Operations;
  /** Operations that answer without a session. */
  open?: string[];
  /** Who may ask; without it, every member of the organisation. */
  mayAsk?: (caller: Caller, field: string, args: object) => boolean;
  /** What admins may also ask of the organisations below theirs. */
  openFromAbove?: string[];
};

const formats: Record<string, RegExp> = {
  Uuid: /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i,
  LocalDate: /^\d{4}-\d{2}-\d{2}$/,
  DateTime: /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}/,
};

/** A platform has its own names for the contract's types, and refuses a document that names one otherwise. */
const noTypeNames: ValidationRule = (context) => ({
  NamedType: ({ name }, _key, parent) => {
    if (parent && "typeCondition" in parent) {
      context.reportError(new GraphQLError(`Unknown type "${name.value}"`));
    }
  },
});

/** The client always knows these ids; only where it is free to leave them out, they stay as the contract has them. */
function requireIds(schema: GraphQLSchema): void {
  const known =
    /^(?!addComment|findUserBy).*[.]org$|^(add|advance|delete|remove|update).*[.]id$|^getAvailablePrograms/;
  for (const root of [schema.getQueryType(), schema.getMutationType()]) {
    for (const { name, args } of Object.values(root?.getFields() ?? {})) {
      for (const arg of args) {
        const isKnown = known.test(`${name}.${arg.name}`) && arg.type === schema.getType("Uuid");
        if (isKnown) arg.type = new GraphQLNonNull(arg.type);
      }
    }
  }
}

function loadSchema(name: string): GraphQLSchema {
  const schema = buildSchema(
    readFileSync(new URL(`../../contract/${name}.graphql`, import.meta.url), "utf8"),
  );
  for (const [type, format] of Object.entries(formats)) {
    const scalar = schema.getType(type) as GraphQLScalarType | undefined;
    if (!scalar) continue;
    scalar.parseValue = (value) => {
      if (typeof value === "string" && format.test(value)) return value;
      throw new GraphQLError(`"${value}" is not a ${type}`);
    };
  }
  shapeAnswers(schema);
  if (traits.has("ids")) requireIds(schema);
  return schema;
}

export function graphqlEndpoint({
  schema: name,
  operations,
  open = [],
  mayAsk = () => true,
  openFromAbove = [],
}: EndpointOptions): Endpoint {
  const schema = loadSchema(name);
  const roots = [schema.getQueryType(), schema.getMutationType()];
  const documents = new Map<string, DocumentNode | readonly GraphQLError[]>();

  function read(query: string): DocumentNode | readonly GraphQLError[] {
    let document = documents.get(query);
    if (!document) {
      try {
        const parsed = parse(query);
        const errors = validate(schema, parsed, [...specifiedRules, noTypeNames]);
        document = errors.length > 0 ? errors : parsed;
      } catch (error) {
        document = [error as GraphQLError];
      }
      documents.set(query, document);
    }
    return document;
  }

  function runField(
    source: unknown,
    args: { org?: string },
    caller: Caller,
    info: GraphQLResolveInfo,
  ): unknown {
    if (!roots.includes(info.parentType)) return defaultFieldResolver(source, args, caller, info);
    const field = info.fieldName;
    if (!open.includes(field) && !caller.isSignedIn) throw new SignInFirst();
    const operation = Object.hasOwn(operations, field) ? operations[field] : undefined;
    const outsider = args.org && openFromAbove.includes(field) && caller.above(args.org);
    if (operation && outsider) return operation(args as never, outsider, info);
    const place = args.org ? caller.in(args.org) : caller;
    if (!mayAsk(place, field, args)) throw new Refusal("Only admins may do this");
    if (!operation) throw new Refusal(`"${field}" is not available yet`);
    if (info.parentType !== roots[0]) {
      caller.platform.earlier.keep();
      return shapeReply(field, operation(shapeChange(args, info) as never, place, info));
    }
    const ask = (asker: Caller) => operation(args as never, asker, info);
    return shapeList(field, args as object, ask(place), (lag) => ask(place.atLists(lag)));
  }

  return async (body, caller) => {
    let request: { query?: string; variables?: Record<string, unknown>; operationName?: string };
    try {
      request = JSON.parse(body.toString());
    } catch {
      return { status: 400, body: { errors: [{ message: "The body is not JSON" }] } };
    }
    const document = read(request.query ?? "");
    if (!("kind" in document)) return { status: 400, body: { errors: document } };
    const result = await execute({
      schema,
      document,
      variableValues: shapeValue(request.variables) as typeof request.variables,
      operationName: request.operationName,
      contextValue: caller,
      fieldResolver: runField,
    });
    for (const { originalError, path } of result.errors ?? []) {
      if (originalError && !(originalError instanceof Refusal) && !(originalError instanceof GraphQLError)) {
        console.error(`The sandbox failed at ${path?.join(".")}`, originalError);
      }
    }
    const isSignedOut = result.errors?.some(({ originalError }) => originalError instanceof SignInFirst);
    if (traits.has("refusals") && result.errors) return { status: isSignedOut ? 200 : 403, body: result };
    return {
      status: isSignedOut ? 401 : 200,
      body: traits.has("errors") ? { errors: [], ...result } : result,
    };
  };
}

/** Fields of a record that an admin changed; what was not given stays as it is. */
export function givenOnly<Values extends object>(values: Values): Partial<Values> {
  return Object.fromEntries(
    Object.entries(values).filter(([, value]) => value !== undefined),
  ) as Partial<Values>;
}
