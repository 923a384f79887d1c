/**
 * A phone without a phone: runs the phone's own bundle, with React Native's real code, over native
 * parts that are played here. It paints nothing; it knows what is drawn and where, and touches it.
 * One `storage` may serve several phones in turn, as one phone that starts again.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { createContext, runInContext } from 'node:vm';
import { createNativeModules } from './nativeModules.mjs';
import { isText, labelOf, textOf } from './renderer.mjs';
import { createScreen } from './screen.mjs';

const LONGEST_WAIT = 10_000;
const ERROR_LEVEL = 3;
/** Of 10 ms each. Counted, not measured: on a busy machine the app needs longer, too. */
const QUIET_TURNS = 5;
/** Some pages never rest. */
const MOST_TURNS = 100;

export function startPhone({ bundle, appName, fetch, storage, apiLevel }) {
  const engine = createContext({ TextEncoder, btoa, atob });
  const world = runInContext('globalThis', engine);
  /** Plain data as the engine's own, which tells its arrays from those of others. */
  const own = (data) => runInContext(`(${JSON.stringify(data)})`, engine);

  const faults = [];
  const callables = new Map();
  const emit = (event, ...values) =>
    callables
      .get('RCTDeviceEventEmitter')()
      .emit(event, ...values);
  const screen = createScreen({ own, emit });
  const { moduleOf, askedFor, seen } = createNativeModules({
    ...{ fetch, storage, apiLevel, own, emit },
    measures: screen.measures,
  });

  Object.assign(world, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, factory) => callables.set(name, factory),
    RN$handleException: (error) => faults.push(error.stack ?? error.message),
    nativeLoggingHook: (text, level) => level >= ERROR_LEVEL && faults.push(text),
    nativePerformanceNow: () => performance.now(),
    nativeRuntimeScheduler: createScheduler(),
    nativeFabricUIManager: screen.binding,
    __turboModuleProxy: moduleOf,
    nativeModuleProxy: new Proxy({}, { get: (_none, name) => moduleOf(name) }),
    ...timers(),
  });
  runInContext(readFileSync(bundle, 'utf8'), engine, { filename: bundle });
  world.RN$AppRegistry.runApplication(appName, own({ rootTag: 1, fabric: true }), 1);

  return { faults, seen, askedFor, screen, find, press, type, rest };

  /**
   * What is drawn under a spoken label or a text, as soon as it is there: what can be pressed or typed
   * into before a mere text, and what is named just so before "店铺公告，未设置".
   */
  async function find(label) {
    const isNamed = (node) => labelOf(node) === label;
    const isMeant = (node) => labelOf(node)?.includes(label);
    for (const end = Date.now() + LONGEST_WAIT; Date.now() < end; await wait(20)) {
      const nodes = screen.visible();
      const pressable = nodes.filter(({ props }) => props.accessible);
      const node = pressable.find(isNamed) ?? pressable.find(isMeant) ?? nodes.find(isNamed);
      if (node) return node;
    }
    const drawn = screen.visible().filter(isText).map(textOf).join(' | ');
    throw new Error([`"${label}" did not come. Drawn: ${drawn}`, ...faults].join('\n'));
  }

  async function press(label) {
    screen.touch(await find(label));
    await wait(20);
  }

  async function type(label, text) {
    screen.dispatch(await find(label), 'topChange', { text, eventCount: 1 });
  }

  /** Until nothing moves any more. */
  async function rest() {
    let { changes } = screen;
    for (let turn = 0, quiet = 0; quiet < QUIET_TURNS && turn < MOST_TURNS; turn += 1) {
      await wait(10);
      quiet = screen.changes !== changes ? 0 : quiet + 1;
      changes = screen.changes;
    }
  }
}

function createScheduler() {
  return {
    unstable_scheduleCallback(_priority, callback) {
      const task = { callback };
      setTimeout(() => {
        while (task.callback) task.callback = task.callback(false);
      });
      return task;
    },
    unstable_cancelCallback(task) {
      task.callback = null;
    },
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_now: () => performance.now(),
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
  };
}

/** The phone's timers have numbers where Node's have objects, and keep no process alive. */
function timers() {
  const numbered =
    (start) =>
    (callback, delay, ...values) =>
      Number(start(callback, delay, ...values).unref());
  return {
    setTimeout: numbered(setTimeout),
    setInterval: numbered(setInterval),
    clearTimeout: (id) => clearTimeout(id),
    clearInterval: (id) => clearInterval(id),
    requestAnimationFrame: (callback) =>
      numbered(setTimeout)(() => callback(performance.now()), 16),
    cancelAnimationFrame: (id) => clearTimeout(id),
  };
}
