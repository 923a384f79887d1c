export const getVersion = () => '2.3.6';
export const getUniqueIdSync = () => 'a3f09c71d2e84b56';
