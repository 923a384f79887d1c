/** A browser has no WeChat. One that is played beside the page does what it is asked, unless told otherwise. */
export async function askPlayedWeChat(operation: string, input?: object): Promise<unknown> {
  try {
    const answer = await fetch(
      `/services/wechat/${operation}`,
      input && {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(input),
      },
    );
    return await answer.json();
  } catch {
    throw new Error('微信没有回应');
  }
}

export async function isWeChatInstalled(): Promise<boolean> {
  return (await askPlayedWeChat('installed')) === true;
}
