/*
 * Decides whether a screen gets banners and turns the polled notifications into them. Initialize
 * sets up the view and then starts the subclass's polls. Piggy bank news has to pass IsStillTrue
 * to reach the view, while a jackpot win is matched with a template and enqueued together with a
 * function that creates its banner.
 */
#include "client/features/jackpots/notifications/ui/jackpot_notification_presenter.h"

#include <algorithm>

#include "api/init/records.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/notifications/notification_properties.h"
#include "client/features/notifications/notifications.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_notifications.h"

namespace qs::jackpots {

using namespace notifications;

void JackpotNotificationPresenter::Initialize() {
  NotificationPresenter::Initialize();
  // Mode and place are bit masks, and banners run if they share a bit. Otherwise the view is not
  // set up and nothing is polled.
  if ((static_cast<int>(AbTestingMode(_abTests)) & static_cast<int>(_place)) == 0) return;
  View().SetupView(_piggyBankAssets.ZarnelPiggyBankNotificationCostumeTemplate());
  StartBanners();
}

// The player may have emptied the banks since the notification was queued.
bool JackpotNotificationPresenter::IsStillTrue(const piggybank::PiggyBankBaseNotification& news) {
  const auto* ofOne = dynamic_cast<const piggybank::PiggyBankContributionTypeSpecificBaseNotification*>(&news);
  const bool isOfAll = news.NotificationType == piggybank::PiggyBankNotificationType::GenericFull;
  // Other news depends on no balance, so it passes even while the bank data is unavailable. This
  // test must therefore come before the next one.
  if (!ofOne && !isOfAll) return true;
  if (!_piggyBanks.IsAvailable()) return false;
  const auto& banks = _piggyBanks.PiggyBankData();
  if (isOfAll) return std::ranges::any_of(banks.PiggyBanks(), &piggybank::IPiggyBank::IsFull);
  const auto bank = banks.GetPiggyBank(ofOne->ContributionType);
  // News of a balance of 500 is stale if the bank now holds 300, but still holds at 600. A missing
  // bank makes it stale too.
  return bank && bank->CurrentBalance() >= ofOne->CurrentBalance;
}

void JackpotNotificationPresenter::ShowJackpotWinBanners() {
  Poll<JackpotWinNotification>({this, &JackpotNotificationPresenter::OnJackpotWinNotificationReceived});
}

void JackpotNotificationPresenter::OnJackpotWinNotificationReceived(std::shared_ptr<JackpotWinNotification> win) {
  const auto& originals = View().JackpotWinNotificationViewConfiguration();
  const bool isTopTier = _topTier.IsTopTierJackpotWin(win->Tier);
  // Without a configured top tier the win is dropped, not shown with an ordinary template.
  if (isTopTier && !_topTier.IsTopTierConfigured()) return;
  const std::string tier = win->Tier ? win->Tier->Name() : "";
  const auto& original =
      isTopTier ? originals.TopTierTemplate : originals.GetTemplateForLinkTheme(tier, win->Game->Theme);
  // The win is moved last, after its tier and theme have been read.
  View().EnqueueNotification(GetNotificationCreationObject(std::move(win), original));
}

NotificationCreationObject JackpotNotificationPresenter::GetNotificationCreationObject(
    std::shared_ptr<JackpotWinNotification> win, const TemplateRef<GameObject>& original) const {
  const GameObject* banner = original ? &original.Original() : nullptr;
  // The function keeps bare pointers to this presenter and to the template's properties, so both
  // must outlive the queued banner.
  if (const auto* tiered = banner ? banner->Get<NotificationJackpotWinWithTierProperties>() : nullptr) {
    return {std::move(win), [this, tiered](const INotification& each) {
              return NotificationFactory.CreateJackpotWinWithTierNotification(each, *tiered);
            }};
  }
  // Null if there is no template or it lacks these properties; the factory then receives the null.
  const auto* plain = banner ? banner->Get<NotificationBaseJackpotWinProperties>() : nullptr;
  return {std::move(win), [this, plain](const INotification& each) {
            return NotificationFactory.CreateJackpotWinNotification(each, plain);
          }};
}

}  // namespace qs::jackpots
