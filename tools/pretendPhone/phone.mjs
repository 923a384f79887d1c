/**
 * A phone without a phone: runs the phone's own bundle, with React Native's real code, over native
 * parts that are played here. It has no screen and lays nothing out; it knows what is drawn and
 * touches it. One `storage` may serve several phones in turn, as one phone that starts again.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { createContext, runInContext } from 'node:vm';
import { createNativeModules } from './nativeModules.mjs';
import { createRenderer } from './renderer.mjs';

const LONGEST_WAIT = 10_000;
const ERROR_LEVEL = 3;

export function startPhone({ bundle, appName, fetch, storage }) {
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
  const renderer = createRenderer(own);
  const { moduleOf, askedFor, seen } = createNativeModules({ fetch, storage, own, emit });

  Object.assign(world, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, factory) => callables.set(name, factory),
    RN$handleException: (error) => faults.push(error.stack ?? error.message),
    nativeLoggingHook: (text, level) => level >= ERROR_LEVEL && faults.push(text),
    nativePerformanceNow: () => performance.now(),
    nativeRuntimeScheduler: createScheduler(),
    nativeFabricUIManager: renderer.binding,
    __turboModuleProxy: moduleOf,
    nativeModuleProxy: new Proxy({}, { get: (_none, name) => moduleOf(name) }),
    ...timers(),
  });
  runInContext(readFileSync(bundle, 'utf8'), engine, { filename: bundle });
  world.RN$AppRegistry.runApplication(appName, own({ rootTag: 1, fabric: true }), 1);

  return { faults, seen, askedFor, find, press, type, pressBack: () => emit('hardwareBackPress') };

  /** What is drawn under a spoken label or a text, as soon as it is there. */
  async function find(label) {
    for (const end = Date.now() + LONGEST_WAIT; Date.now() < end; await wait(20)) {
      const node = renderer.find(label);
      if (node) return node;
    }
    const drawn = renderer.texts().join(' | ');
    throw new Error([`"${label}" did not come. Drawn: ${drawn}`, ...faults].join('\n'));
  }

  async function press(label) {
    const node = await find(label);
    const touch = { target: node.tag, identifier: 0, pageX: 0, pageY: 0, timestamp: Date.now() };
    const touched = { ...touch, changedTouches: [touch] };
    renderer.dispatch(node, 'topTouchStart', { ...touched, touches: [touch] });
    await wait(20);
    renderer.dispatch(node, 'topTouchEnd', { ...touched, touches: [] });
    await wait(20);
  }

  async function type(label, text) {
    renderer.dispatch(await find(label), 'topChange', { text, eventCount: 1 });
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
