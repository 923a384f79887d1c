export type PermissionPurpose =
  'shopAvatar' | 'shopAlbum' | 'shopAptitude' | 'face' | 'generic' | 'feedback';

/** Which function needs a permission and why, and what to say when the system refuses it. */
export interface PermissionUsageExplain {
  permissionName: string;
  serviceFunction: string;
  usagePurpose: string;
  denied: string;
}

export const CAMERA_USAGE: Record<PermissionPurpose, PermissionUsageExplain> = {
  shopAvatar: {
    permissionName: '相机',
    serviceFunction: '店铺管理 - 更换店铺头像',
    usagePurpose: '用于拍摄店铺门头照片，上传并设置为店铺头像，便于顾客识别您的店铺',
    denied: '未获得相机权限，无法拍摄店铺头像',
  },
  shopAlbum: {
    permissionName: '相机',
    serviceFunction: '店铺管理 - 店铺相册',
    usagePurpose: '用于拍摄店铺环境照片并上传至店铺相册，向顾客展示门店实景',
    denied: '未获得相机权限，无法拍摄相册图片',
  },
  shopAptitude: {
    permissionName: '相机',
    serviceFunction: '店铺管理 - 资质证照上传',
    usagePurpose: '用于拍摄营业执照、食品经营许可证等资质照片并提交审核',
    denied: '未获得相机权限，无法拍摄资质照片',
  },
  face: {
    permissionName: '相机',
    serviceFunction: '身份核验 - 人脸活体检测',
    usagePurpose: '用于采集人脸影像并完成活体检测，以验证经营者身份',
    denied: '未获得相机权限，无法完成人脸核验',
  },
  generic: {
    permissionName: '相机',
    serviceFunction: '图片上传',
    usagePurpose: '用于拍摄照片并上传至商户端相关功能',
    denied: '未获得相机权限，无法拍照',
  },
  feedback: {
    permissionName: '相机',
    serviceFunction: '意见反馈 - 附件',
    usagePurpose: '用于拍摄问题截图或现场照片，随意见反馈一并提交',
    denied: '未获得相机权限，无法拍摄反馈附件',
  },
};

export const GALLERY_USAGE: Record<PermissionPurpose, PermissionUsageExplain> = {
  shopAvatar: {
    permissionName: '相册（存储）',
    serviceFunction: '店铺管理 - 更换店铺头像',
    usagePurpose: '用于从相册选择店铺门头图片，上传并设置为店铺头像，便于顾客识别您的店铺',
    denied: '未获得相册权限，无法选择店铺头像图片',
  },
  shopAlbum: {
    permissionName: '相册（存储）',
    serviceFunction: '店铺管理 - 店铺相册',
    usagePurpose: '用于从相册选择店铺环境照片并上传至店铺相册，向顾客展示门店实景',
    denied: '未获得相册权限，无法选择相册图片',
  },
  shopAptitude: {
    permissionName: '相册（存储）',
    serviceFunction: '店铺管理 - 资质证照上传',
    usagePurpose: '用于从相册选择营业执照、食品经营许可证等资质照片并提交审核',
    denied: '未获得相册权限，无法选择资质照片',
  },
  face: {
    permissionName: '相册（存储）',
    serviceFunction: '身份核验',
    usagePurpose: '用于从相册选择核验所需图片',
    denied: '未获得相册权限，无法选择图片',
  },
  generic: {
    permissionName: '相册（存储）',
    serviceFunction: '图片上传',
    usagePurpose: '用于从相册选择照片并上传至商户端相关功能',
    denied: '未获得相册权限，无法选择图片',
  },
  feedback: {
    permissionName: '相册（存储）',
    serviceFunction: '意见反馈 - 附件',
    usagePurpose: '用于从相册选择图片或视频，随意见反馈一并提交',
    denied: '未获得相册权限，无法选择反馈附件',
  },
};

export function permissionUsageTitle({ permissionName }: PermissionUsageExplain): string {
  return `${permissionName}权限说明`;
}

export function buildPermissionPurposeMessage(explain: PermissionUsageExplain): string {
  return [
    `我们将向您申请「${explain.permissionName}」权限。`,
    '',
    `· 使用功能：${explain.serviceFunction}`,
    `· 使用目的：${explain.usagePurpose}`,
    '',
    '请您阅读以上内容后选择是否授权（本说明不会自动关闭）。',
  ].join('\n');
}
