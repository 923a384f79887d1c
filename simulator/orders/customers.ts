import type { Dice } from '../core/dice';

export interface Customer {
  name: string;
  tel: string;
  address: string;
}

/** The people around a shop; the same ones order again and again. */
export function createCustomers(dice: Dice): Customer[] {
  return NAMES.map((name, index) => ({
    name,
    tel: `${dice.pick(['131', '135', '138', '150', '177', '188', '199'])}0000${String(1000 + index * 83).slice(-4)}`,
    address: dice.pick(PLACES).replace('#', String(dice.between(101, 628))),
  }));
}

/** What a customer writes to the shop; often nothing. */
export function remarkOf(dice: Dice): string {
  return dice.chance(0.55) ? '' : dice.pick(REMARKS);
}

const NAMES = [
  '张同学',
  '李雨桐',
  '王浩然',
  '小陈',
  '刘先生',
  '赵女士',
  '周子涵',
  '吴佳琪',
  '郑老师',
  '孙悦',
  '欧阳若曦',
  '马晓东',
  '朱朱不吃香菜',
  '胡一诺',
  '林同学（男）',
  '何静怡',
  '高翔',
  '罗老师',
  '梁思远',
  '宋宋',
  '阿依古丽·买买提',
  '韩雪',
  '唐宇轩',
  '冯女士',
  '于小鱼',
  'Kevin 董',
  '萧然',
  '程程',
  '曹先生',
  '袁梦',
  '邓同学',
  '许愿',
  '傅老师',
  '沈星河',
  '曾小贤是我哥',
  '彭女士',
  '吕布布',
  '苏打饼干',
  '卢同学',
  '蒋先生',
  '蔡蔡子',
  '贾同学',
  '丁叮当',
  '魏老师',
  '薛定谔的饭',
  '叶子',
  '阎同学',
  '余生请多指教',
  '潘帅',
  '杜女士',
  '戴同学',
  '夏天',
  '钟意',
  '汪汪队长',
  '田甜',
  '任先生',
  '姜同学',
  '范饭饭',
  '方圆',
  '石头',
] as const;

const PLACES = [
  '东区 3 栋 # 室',
  '西区 12 栋 # 宿舍，放门口鞋架上',
  '南苑 7 号楼 # 室',
  '研究生公寓 B 座 #',
  '教学楼 A 座一楼大厅（穿白色羽绒服）',
  '图书馆北门保安亭旁边的外卖架',
  '行政楼 # 办公室',
  '北区 5 栋楼下快递柜旁边，到了打电话，电梯坏了我下来拿',
  '第二实验楼 # 实验室',
] as const;

const REMARKS = [
  '不要香菜',
  '不要葱姜蒜，谢谢老板！',
  '多放辣🌶️',
  '米饭多一点点，上次没吃饱 😭',
  '到了打电话，别敲门，室友在睡觉',
  '12 点 10 分下课，请晚一点做，不然就凉了',
  '要两双筷子，少放油少放盐，对花生过敏！！！一点都不能有，上次吃到花生碎去了校医院，拜托老板一定看一下备注',
  '餐具不用了，环保～',
  '汤和饭分开装',
  '微微辣就行，比微辣再少一点',
  '老板生意兴隆',
  '放门口就好',
] as const;
