/*
 * Sets which banners the lobby and the game screen poll for, and filters the jackpot wins that
 * arrive in a game. The base presenter's Initialize calls StartBanners, whose calls start one poll
 * per notification type. In a game, a win is first compared with the open game; it then either
 * goes on to the base class, which enqueues its banner, or is logged and dropped.
 */
#include "client/features/jackpots/notifications/ui/jackpot_notification_container_presenters.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/features/notifications/notifications.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"

namespace qs::jackpots {

using namespace notifications;
using namespace piggybank;

void InLobbyJackpotNotificationContainerPresenter::StartBanners() {
  ShowPiggyBankBanners<PiggyBankUpgradedNotification>();
  ShowPiggyBankBanners<PiggyBankBonusNotification>();
  ShowPiggyBankBanners<PiggyBankContributionTypeSpecificFullNotification>();
  ShowPiggyBankBanners<PiggyBankGenericFullNotification>();
  ShowPiggyBankBanners<PiggyBankContributionTypeThresholdNotification>();
  ShowJackpotWinBanners();
}

void InGameJackpotNotificationContainerPresenter::StartBanners() {
  ShowPiggyBankBanners<PiggyBankUpgradedNotification>();
  ShowPiggyBankBanners<PiggyBankContributionTypeSpecificFullNotification>();
  ShowPiggyBankBanners<PiggyBankContributionTypeThresholdNotification>();
  ShowJackpotWinBanners();
}

void InGameJackpotNotificationContainerPresenter::OnJackpotWinNotificationReceived(
    std::shared_ptr<JackpotWinNotification> win) {
  const auto open = _games.GetGame(_session.GameId());  // null for a game without a lobby tile
  const std::string& theme = win->Game->Theme;
  // The themes must be equal and not empty, since games without a theme would otherwise count as
  // linked.
  const bool isLinked = open && !open->LinkType.empty() && !theme.empty() && open->Theme == theme;
  // The id comes from the session, so a game without a tile still shows its own wins.
  if (isLinked || win->Game->GameId == _session.GameId()) {
    // The reference theme points into the win, so it must not be read after this move.
    return JackpotNotificationPresenter::OnJackpotWinNotificationReceived(std::move(win));
  }
  Log::Warn(this, "The selected game: '{0}', is not linked with selected Jackpot theme: '{1}'",
            open ? open->DisplayName : _session.GameName(), theme);
}

}  // namespace qs::jackpots
