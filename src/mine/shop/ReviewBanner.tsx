import { Image, StyleSheet, Text, View } from 'react-native';
import type { AvatarCert } from '../../api/accounts/accountInfo';
import type { ShopAptitude } from '../../api/shop/aptitude';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';

interface ReviewBannerProps {
  avatar?: AvatarCert;
  licences?: ShopAptitude['license_pending_list'];
}

/** What the shop has changed and the platform's staff have yet to agree to, or have refused. */
export function ReviewBanner({ avatar, licences }: ReviewBannerProps) {
  const picture = avatar?.avatar_url?.trim();
  if (!picture && !licences?.audit_status) return null;
  return (
    <View style={styles.banner}>
      {picture && (
        <View style={styles.line}>
          <Text style={styles.text}>
            头像审核：[{stateOf(avatar?.audit_status)}]{avatar?.reason}
          </Text>
          <Image source={{ uri: picture }} style={styles.picture} />
        </View>
      )}
      {licences?.audit_status && (
        <View style={[styles.line, picture && styles.below]}>
          <Text style={styles.text}>
            资质审核：[{stateOf(licences.audit_status)}] {licences.objection}
          </Text>
        </View>
      )}
    </View>
  );
}

function stateOf(auditStatus?: string): string {
  return auditStatus === '2' ? '认证失败' : '待认证';
}

const styles = StyleSheet.create({
  banner: { paddingHorizontal: SPACE.l, borderRadius: RADIUS.card, backgroundColor: SHADE.chosen },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m, paddingVertical: SPACE.m },
  below: { borderTopWidth: 1, borderTopColor: SHADE.line },
  text: { flex: 1, color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
  picture: { width: 40, height: 40, borderRadius: RADIUS.small },
});
