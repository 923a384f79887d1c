import { LoginField } from './LoginField';
import { typedMobile } from './typedMobile';

interface MobileFieldProps {
  value: string;
  onChangeText: (text: string) => void;
}

export function MobileField(props: MobileFieldProps) {
  return (
    <LoginField
      label="手机号"
      placeholder="请输入手机号"
      keyboardType="number-pad"
      // Filled in without the country code, whose digits would push the last ones out.
      autoComplete="tel-national"
      clean={typedMobile}
      {...props}
    />
  );
}
