export type PermissionPurpose =
  'shopAvatar' | 'shopAlbum' | 'shopAptitude' | 'face' | 'generic' | 'feedback';

/** Which function needs the camera and why, and what to say when the system refuses it. */
export interface PermissionUsageExplain {
  serviceFunction: string;
  usagePurpose: string;
  denied: string;
}

export const CAMERA_USAGE: Record<PermissionPurpose, PermissionUsageExplain> = {
  shopAvatar: {
    serviceFunction: '店铺管理 - 更换店铺头像',
    usagePurpose: '用于拍摄店铺门头照片，上传并设置为店铺头像，便于顾客识别您的店铺',
    denied: '未获得相机权限，无法拍摄店铺头像',
  },
  shopAlbum: {
    serviceFunction: '店铺管理 - 店铺相册',
    usagePurpose: '用于拍摄店铺环境照片并上传至店铺相册，向顾客展示门店实景',
    denied: '未获得相机权限，无法拍摄相册图片',
  },
  shopAptitude: {
    serviceFunction: '店铺管理 - 资质证照上传',
    usagePurpose: '用于拍摄营业执照、食品经营许可证等资质照片并提交审核',
    denied: '未获得相机权限，无法拍摄资质照片',
  },
  face: {
    serviceFunction: '身份核验 - 人脸活体检测',
    usagePurpose: '用于采集人脸影像并完成活体检测，以验证经营者身份',
    denied: '未获得相机权限，无法完成人脸核验',
  },
  generic: {
    serviceFunction: '图片上传',
    usagePurpose: '用于拍摄照片并上传至商户端相关功能',
    denied: '未获得相机权限，无法拍照',
  },
  feedback: {
    serviceFunction: '意见反馈 - 附件',
    usagePurpose: '用于拍摄问题截图或现场照片，随意见反馈一并提交',
    denied: '未获得相机权限，无法拍摄反馈附件',
  },
};

export const PERMISSION_USAGE_TITLE = '相机权限说明';

export function buildPermissionPurposeMessage(explain: PermissionUsageExplain): string {
  return [
    '我们将向您申请「相机」权限。',
    '',
    `· 使用功能：${explain.serviceFunction}`,
    `· 使用目的：${explain.usagePurpose}`,
    '',
    '请您阅读以上内容后选择是否授权（本说明不会自动关闭）。',
  ].join('\n');
}
