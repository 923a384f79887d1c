import { useEffect, useLayoutEffect, useState } from 'react';
import { account } from '../shop/account';
import { runOptionalCallback } from '../ui/handlers';
import { createPages, PageStack } from '../ui/pages';
import { TabHome } from '../ui/TabPage';
import { MineHomePage } from './home/MineHomePage';
import { followMineLinks, type MinePage } from './minePages';
import { MINE_VIEWS } from './mineViews';
import { LogoutSubPage } from './settings/LogoutSubPage';
import { SettingsScreen } from './settings/SettingsScreen';
import { SoftwareInfoPage } from './settings/SoftwareInfoPage';
import { VoicePage } from './settings/VoicePage';

interface MineHomeScreenProps {
  onLogout: () => unknown;
}

/** The merchant's own tab: the shop, its people, its papers and its money. */
export function MineHomeScreen({ onLogout }: MineHomeScreenProps) {
  const [pages] = useState(() => createPages<MinePage>());
  useLayoutEffect(() => followMineLinks(pages), [pages]);
  useEffect(() => void account.load(), []);

  function logOut() {
    pages.close();
    runOptionalCallback(onLogout);
  }

  return (
    <>
      <TabHome>
        <MineHomePage onOpen={pages.open} />
      </TabHome>
      <PageStack
        pages={pages}
        views={{
          ...MINE_VIEWS,
          settings: (_, way) => (
            <SettingsScreen
              onOpen={(name) => way.open({ name })}
              onLogout={logOut}
              onBack={way.back}
            />
          ),
          voice: (_, way) => <VoicePage onBack={way.back} />,
          softwareInfo: (_, way) => <SoftwareInfoPage onBack={way.back} />,
          deleteAccount: (_, way) => <LogoutSubPage onLogout={logOut} onBack={way.back} />,
        }}
      />
    </>
  );
}
