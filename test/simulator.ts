import { getAllGenericPasswordServices } from 'react-native-keychain';
import { createSimulator, type Simulator } from '../simulator/app';
import { tokenOf } from '../simulator/core/caller';
import { seededAccounts, seededShops } from '../simulator/core/seeds';
import { removeSecret } from '../src/platform/secretStore';
import { loggedOut } from '../src/session/appEvents';
import { markPrivacyConsentAgreedInMemory } from '../src/session/consent';
import { setAccountId, setBusinessCode, setShopId, setToken } from '../src/session/session';
import { storage } from './storage';

/**
 * Puts the simulator behind the tests of a file: before each, the shops are seeded anew, nothing is
 * stored and the user has agreed to the privacy policy.
 */
export function useSimulator(): Simulator {
  const simulator = createSimulator();
  const outside = { fetch, FormData };
  let endTest: () => void;

  beforeEach(async () => {
    simulator.reset();
    await forgetEverything();
    markPrivacyConsentAgreedInMemory();
    const end = new Promise<void>((resolve) => {
      endTest = resolve;
    });
    Object.assign(globalThis, {
      FormData: PhoneFormData,
      fetch: async (url: string, init: RequestInit = {}) => {
        const { body } = init;
        const sent = body instanceof PhoneFormData ? body.toSend() : body;
        // The phone's types and Node's each have a Request; at run time there is only Node's.
        const request: unknown = new Request(url, { ...init, body: sent } as object);
        underWay += 1;
        return Promise.race([
          simulator.fetch(request as Request),
          givenUp(init.signal, end),
        ]).finally(() => {
          underWay -= 1;
        });
      },
    });
  });

  afterEach(() => {
    // What is still under way must not end in the next test, nor keep the last one waiting.
    loggedOut.emit();
    endTest();
    Object.assign(globalThis, outside);
  });

  return simulator;
}

let underWay = 0;

/** Of 10 ms each. Counted, not measured: on a busy machine the app needs longer, too. */
const QUIET_TURNS = 5;

/**
 * Waits until the platform has answered all that was asked, and the app asks for nothing more. With the chat kit
 * open that never is: it always waits for news.
 */
export async function allAnswered(): Promise<void> {
  for (let quiet = 0; quiet < QUIET_TURNS; quiet = underWay > 0 ? 0 : quiet + 1) {
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}

/** Stores the session of a seeded account, as after a login, without any request. */
export async function logInAs(mobile: string): Promise<void> {
  const account = seededAccounts().find((each) => each.mobile === mobile);
  if (!account) throw new Error(`Nobody is seeded with the mobile ${mobile}.`);
  const shop = seededShops().find(({ id }) => id === account.shopIds[0]);
  await setToken(tokenOf(account));
  await setAccountId(account.id);
  await setShopId(shop?.id);
  await setBusinessCode(shop?.businessCode);
}

async function forgetEverything() {
  await storage.clear();
  await Promise.all((await getAllGenericPasswordServices()).map(removeSecret));
  loggedOut.emit();
}

/** Whoever waits with a time limit hears no answer once it is over, nor after the test. */
function givenUp(signal: RequestInit['signal'], endOfTest: Promise<void>): Promise<never> {
  return new Promise((_, reject) => {
    const giveUp = () => reject(new Error('Aborted'));
    signal?.addEventListener('abort', giveUp);
    if (signal) void endOfTest.then(giveUp);
  });
}

/** A phone's form takes `{ uri }` for a file and reads its bytes when it is sent. */
class PhoneFormData {
  private readonly parts: [name: string, value: unknown][] = [];

  append(name: string, value: unknown) {
    this.parts.push([name, value]);
  }

  toSend(): FormData {
    const form = new WebFormData();
    for (const [name, value] of this.parts) {
      const { uri, name: fileName, type } = Object(value);
      form.append(name, uri ? new File([uri], fileName, { type }) : value);
    }
    return form;
  }
}

const WebFormData = FormData;
