import {
  ApolloLink,
  fallbackHttpConfig,
  parseAndCheckHttpResponse,
  selectHttpOptionsAndBody,
} from "@apollo/client";
import { from } from "rxjs";
import { answerReader, readAside } from "./readAside";
import { SessionOwner } from "./SessionOwner";

/** Bytes that the page reads in a few milliseconds. */
const shortAnswer = 100_000;

/** An `HttpLink` for lists that may hold thousands: the page doesn't stand still while it reads them. */
export class LongAnswerLink extends ApolloLink {
  constructor(private readonly address: string) {
    super((operation) => from(this.ask(operation)));
  }

  private async ask(operation: ApolloLink.Operation): Promise<ApolloLink.Result> {
    const { fetchOptions } = operation.getContext();
    const { options, body } = selectHttpOptionsAndBody(operation, fallbackHttpConfig, {
      options: fetchOptions,
    });
    // Starts while the question is on its way.
    const starting = answerReader();
    const response = await SessionOwner.Instance.send(this.address, {
      ...options,
      body: JSON.stringify(body),
    });
    const answer = await response.blob();
    const reader = response.ok && answer.size > shortAnswer ? await starting : undefined;
    const read = reader && (await readAside(reader, answer));
    return read ?? parseAndCheckHttpResponse(operation)(new Response(answer, response));
  }
}
