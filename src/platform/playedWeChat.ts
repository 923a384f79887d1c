/** A browser has no WeChat. One that is played beside the page does what it is asked, unless told otherwise. */
export async function askPlayedWeChat(operation: string, input?: object): Promise<unknown> {
  const answer = await fetch(
    `/services/wechat/${operation}`,
    input && {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(input),
    },
  ).catch(() => {
    throw new Error('微信没有回应');
  });
  return answer.json();
}

export async function isWeChatInstalled(): Promise<boolean> {
  return (await askPlayedWeChat('installed')) === true;
}
