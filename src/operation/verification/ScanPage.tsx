import { useState } from 'react';
import { CheckScanView } from '../../orders/CheckScanView';
import { showTip } from '../../ui/dialogs';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { saidAtCounter, type Verification, type VerificationPage } from './verification';

/** Else the scanner would read the same wrong code again, before one can put it away. */
const TIME_TO_TURN_AWAY_MS = 1500;

const WANTED = '请输入取餐码或订单二维码内容';

/** Reads the code that the customer shows, or lets the merchant type it. */
export function ScanPage({ model, panel }: PanelPageProps<Verification, VerificationPage>) {
  const [isTyping, setTyping] = useState(false);

  /** Returns whether the order was found: the scanner goes on until one is. */
  async function scan(code: string): Promise<boolean> {
    const isFound = await find(code);
    if (!isFound) await new Promise((resolve) => setTimeout(resolve, TIME_TO_TURN_AWAY_MS));
    return isFound;
  }

  async function find(code: string): Promise<boolean> {
    const isFound = await model.findByCode(code);
    if (isFound) panel.replace({ name: 'detail' });
    return isFound;
  }

  return (
    <TabPage title="扫一扫" onBack={panel.back}>
      <CheckScanView onScanned={scan} onFallback={() => setTyping(true)} />
      {isTyping && <CodeDialog onFind={find} onClose={() => setTyping(false)} />}
    </TabPage>
  );
}

interface CodeDialogProps {
  onFind: (code: string) => Promise<boolean>;
  onClose: () => void;
}

function CodeDialog({ onFind, onClose }: CodeDialogProps) {
  const [text, setText] = useState('');

  function find() {
    const code = saidAtCounter(text);
    if (code) return onFind(code);
    showTip('', WANTED);
    return false;
  }

  return (
    <FormDialog
      title="手动输入取餐码"
      okText="查询"
      okLabel="查询订单"
      onOk={find}
      onClose={onClose}
    >
      <DialogInput
        autoFocus
        accessibilityLabel="取餐码或订单二维码内容"
        accessibilityHint="输入后点查询订单"
        placeholder={WANTED}
        value={text}
        onChangeText={setText}
      />
    </FormDialog>
  );
}
