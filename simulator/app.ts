import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { answerService, type LoggedCall, shape } from './core/answerService';
import { createNextAnswers, type NextAnswer } from './core/nextAnswers';
import { createWorld, type World } from './core/world';
import { maps } from './maps/maps';
import { OPERATIONS } from './operations';
import { type OrderBook, orderBookOf } from './orders/orderBook';
import { pages } from './pages/pages';
import { STEERING } from './steering';

export interface Simulator {
  /** Rejects, as a broken connection does, when it was told to cut the call. */
  fetch(request: Request): Promise<Response>;
  /** The calls of the services so far. */
  readonly log: LoggedCall[];
  /** The seeded state as it now stands. */
  readonly world: World;
  next(answer: NextAnswer): void;
  /** Moves the clock, which then goes on from there. */
  setNow(now: Date): void;
  /** The orders of the first seeded shop unless another is named. */
  orderBook(shopId?: number): OrderBook;
  /** Seeds everything anew and forgets what was said to it. */
  reset(): void;
}

/** The platform's services, its web pages and the steering of both behind one handler. */
export function createSimulator(): Simulator {
  const nextAnswers = createNextAnswers();
  const log: LoggedCall[] = [];
  let clockOffset = 0;
  const now = () => new Date(Date.now() + clockOffset);
  let world = createWorld(now);

  const app = new Hono();
  app.use(cors());
  app.all('/services/*', (context) =>
    answerService(context.req.raw, {
      operations: OPERATIONS,
      world,
      log,
      takeNext: nextAnswers.take,
    }),
  );
  app.use('/h5/*', async ({ req }, answerAsUsual) => {
    const next = nextAnswers.take(req.path);
    return (next && (await shape(next))) ?? answerAsUsual();
  });
  app.route('/h5', pages);
  app.route('/h5', maps);
  app.onError((error) => {
    throw error;
  });

  const simulator: Simulator = {
    fetch: async (request) => app.fetch(request),
    log,
    get world() {
      return world;
    },
    next: nextAnswers.add,
    setNow(date) {
      if (Number.isNaN(date.getTime())) throw new Error('This is no time.');
      clockOffset = date.getTime() - Date.now();
    },
    orderBook: (shopId) => orderBookOf(world.at(shopId)),
    reset() {
      nextAnswers.clear();
      log.length = 0;
      clockOffset = 0;
      world = createWorld(now);
    },
  };
  app.route('/simulator', steering(simulator));
  return simulator;
}

/** The same over HTTP, for tests in a browser and for a demonstration. */
function steering(simulator: Simulator): Hono {
  const done = { done: true };
  /** What needs no settings is steered without a body. */
  const settingsIn = async ({ req }: Context) => JSON.parse((await req.text()) || '{}');
  return new Hono()
    .onError((error, context) => context.json({ message: error.message }, 400))
    .get('/log', (context) => context.json(simulator.log))
    .post('/next', async (context) => {
      simulator.next(await settingsIn(context));
      return context.json(done);
    })
    .post('/reset', (context) => {
      simulator.reset();
      return context.json(done);
    })
    .post('/clock', async (context) => {
      simulator.setNow(new Date((await settingsIn(context)).now));
      return context.json(done);
    })
    .post('/:name', async (context) => {
      const steer = STEERING[context.req.param('name')];
      if (!steer) return context.notFound();
      const told = steer(simulator.world, await settingsIn(context));
      return context.json({ ...done, ...Object(told) });
    });
}
