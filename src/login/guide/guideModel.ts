import { createStore } from 'zustand/vanilla';
import {
  fetchSettleIncomeEstimate,
  type SettleIncomeEstimateItem,
} from '../../api/application/incomeEstimate';
import { createLatest } from '../../util/latest';
import { dailyOrderSliderRange } from './incomeEstimate';
import { SHOP_TEMPLATES, type ShopTemplate, type ShopTemplateKey } from './shopTemplates';
import {
  resolveShopTemplateKey,
  SHOP_TYPE_GRID,
  type ShopTypeTile,
  shopTypeTileOf,
} from './shopTypes';

/** The chosen type: one of the platform's once these are here, one of our own until then. */
interface ChosenType {
  selectedType?: number;
  templateKey: ShopTemplateKey;
}

export type ShopTypeChoice = Partial<ChosenType>;

export type GuideModel = ReturnType<typeof createGuideModel>;

interface GuideState extends ChosenType {
  shopName: string;
  coverUri?: string;
  /** The platform's types, with what a shop of each may expect. */
  estimates: readonly SettleIncomeEstimateItem[];
  dailyOrders: number;
}

/** The shop that a curious merchant tries out. Nothing of it is stored or sent. */
export function createGuideModel() {
  const store = createStore<GuideState>(() => ({
    shopName: '阳光奶茶店',
    templateKey: 'milk_tea',
    estimates: [],
    dailyOrders: SHOP_TEMPLATES.milk_tea.o,
  }));
  const { getState, setState } = store;
  const latest = createLatest();

  return {
    store,
    start() {
      void loadEstimates();
      return latest.drop;
    },
    typeShopName: (shopName: string) => setState({ shopName }),
    pickCover: (coverUri: string) => setState({ coverUri }),
    moveDailyOrders: (dailyOrders: number) => setState({ dailyOrders }),
    chooseType(choice: ShopTypeChoice) {
      const state = getState();
      const next = { ...state, ...choice };
      const isSame =
        next.selectedType === state.selectedType && next.templateKey === state.templateKey;
      if (!isSame) setState(withUsualOrders(next));
    },
  };

  /** Without an answer our own types serve. */
  async function loadEstimates() {
    const isLatest = latest.take();
    const answer = await fetchSettleIncomeEstimate();
    const estimates = answer.success ? answer.data.list : [];
    if (!isLatest() || !estimates[0]) return;
    setState(withUsualOrders({ ...getState(), estimates, selectedType: estimates[0].type }));
  }
}

/** Another type begins with its own daily orders, wherever the slider stood. */
function withUsualOrders(state: GuideState): GuideState {
  return { ...state, dailyOrders: dailyOrderSliderRange(shopTemplateOf(state).o).default };
}

/** The template of the chosen type, with the platform's figures where there are any. */
export function shopTemplateOf(state: GuideState): ShopTemplate {
  const estimate = chosenEstimateOf(state);
  if (!estimate) return SHOP_TEMPLATES[state.templateKey];
  const template = SHOP_TEMPLATES[resolveShopTemplateKey(estimate.type_name)];
  return {
    ...template,
    n: estimate.type_name || template.n,
    o: Math.max(1, Math.round(estimate.daily_order || template.o)),
    p: Math.max(1, estimate.unit_price || template.p),
  };
}

function chosenEstimateOf({ estimates, selectedType }: GuideState) {
  return estimates.find(({ type }) => type === selectedType);
}

export interface ShopTypeOption
  extends Pick<ShopTypeTile, 'label' | 'icon' | 'iconBg' | 'iconColor'> {
  id: string;
  isSelected: boolean;
  choice: ShopTypeChoice;
}

export function shopTypeOptionsOf(state: GuideState): ShopTypeOption[] {
  if (state.estimates.length === 0) {
    return SHOP_TYPE_GRID.map((tile) => ({
      ...tile,
      id: tile.key,
      isSelected: tile.key === state.templateKey,
      choice: { templateKey: tile.key },
    }));
  }
  return state.estimates.map(({ type, type_name }, position) => ({
    ...shopTypeTileOf(resolveShopTemplateKey(type_name)),
    id: String(position),
    label: type_name,
    isSelected: type === state.selectedType,
    choice: { selectedType: type },
  }));
}
