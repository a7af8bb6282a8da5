/*
 * Builds banners by copying a template and writing the notification's values into the copy's texts
 * and images. The methods that read a notification first cast it with As, so a wrong type throws
 * before a copy exists. Copies have no parent, and the caller has to place them. Downloaded
 * templates take another path: AssetNameOf picks the asset for the orientation and LoadTemplate
 * fetches it from its bundle.
 */
#include "client/features/notifications/notification_factory.h"

#include "api/init/records.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/notifications/notification_properties.h"
#include "client/features/notifications/notifications.h"
#include "client/gui/views/orientation_manager.h"

namespace qs::notifications {
namespace {

using Banner = NotificationFactory::Banner;

constexpr widgets::LocalizableKey kBoostDescription{"ZARNEL_BOOSTS:NOTIFICATION_DESCRIPTION"};

// Returns a reference into the notification itself, so it is valid only as long as the
// notification. Types derived from T pass as well.
template <class T>
const T& As(const INotification& notification) {
  if (const auto* typed = dynamic_cast<const T*>(&notification)) return *typed;
  throw InvalidCastException(notification.Type().Name() + " is no " + TypeKey::Of<T>().Name());
}

void ShowAmount(Text& text, std::int64_t amount) {
  text.SetText(utils::CurrencyFormatUtil::Format(amount, /*useShrinking=*/false));
}

// Both labels keep the translation key set in the template and only receive new arguments, here
// the player's and the game's name. The win must have a game, since it is read without a check.
void ShowWin(NotificationBaseJackpotWinProperties& banner, const JackpotWinNotification& win) {
  banner.UserNameText->Translate(banner.UserNameText->TranslationKey, {win.PlayerName});
  ShowAmount(*banner.JackpotValueText, win.Win);
  banner.GameNameText->Translate(banner.GameNameText->TranslationKey, {win.Game->DisplayName});
}

// Sprite and text style are looked up independently, so a tier may have one without the other.
void ShowTier(NotificationJackpotWinWithTierProperties& banner, const std::string& tierName) {
  const auto sprite = banner.TierTypeConfiguration->GetSpriteForTierType(tierName);
  for (const auto& image : banner.TierTypeImages) {
    if (sprite) {
      image->SetSprite(sprite);
    } else {
      // Without a sprite for the tier the image is hidden, or the template's own picture would
      // show as if it were the tier's.
      image->Owner().SetActive(false);
    }
  }
  // Without a style the jackpot value keeps the look of the template.
  if (const auto style = banner.TierTypeConfiguration->GetTextStyleForTierType(tierName)) {
    app::TextStyle::ApplyStyle(*banner.JackpotValueText, *style);
  }
}

}  // namespace

Banner* NotificationFactory::CreateJackpotWinNotification(const INotification& notification,
                                                          const NotificationBaseJackpotWinProperties* original) const {
  // Cast before the template check, because the exception below takes the game's name and theme
  // from the win.
  const auto& win = As<JackpotWinNotification>(notification);
  if (!original) {
    throw MissingReferenceException("Notification template is null for " + win.Game->DisplayName + " with theme " +
                                    win.Game->Theme);
  }
  auto& banner = Instantiate(*original, nullptr);
  ShowWin(banner, win);
  return &banner;
}

Banner* NotificationFactory::CreateJackpotWinWithTierNotification(
    const INotification& notification, const NotificationJackpotWinWithTierProperties& original) const {
  const auto& win = As<JackpotWinNotification>(notification);
  auto& banner = Instantiate(original, nullptr);
  ShowWin(banner, win);
  // The tier is optional, and a win without one still gets a banner.
  ShowTier(banner, win.Tier ? win.Tier->Name() : "");
  return &banner;
}

// The notification is neither read nor checked here; the copy is returned as the template has it.
Banner* NotificationFactory::CreateMilestoneNotification(const INotification&, const Banner& original) const {
  return &Instantiate(original, nullptr);
}

Banner* NotificationFactory::CreateZarnelEarnedNotification(const INotification& notification,
                                                            const ZarnelEarnedNotificationProperties& original) const {
  const auto& earned = As<ZarnelEarnedNotification>(notification);
  auto& banner = Instantiate(original, nullptr);
  ShowAmount(*banner.ZarnelAmount, earned.ZarnelAmount);
  return &banner;
}

// Percentage is a fraction, so 0.25 is shown as 25. A boost computed as 1.1 - 1 gives about
// 10.000000000000009 after the multiplication, and the cast to float turns that into 10.
Banner* NotificationFactory::CreateBoostedZarnelNotification(
    const INotification& notification, const BoostedZarnelNotificationProperties& original) const {
  const auto& boost = As<BoostedZarnelNotification>(notification);
  auto& banner = Instantiate(original, nullptr);
  ShowAmount(*banner.ZarnelAmount, boost.ZarnelAmount);
  // The cast to float hides rounding errors: as a double, 1.1 - 1 is not exactly 0.1.
  const std::string percentage = Format("{0}", static_cast<float>(boost.Percentage * 100));
  const auto& texts = utils::ApplicationFacade::Instance().LocalizationManager;
  // If there is no localization manager, the banner shows the raw key instead of failing.
  banner.BoostPercentage->SetText(texts ? texts->Translate(kBoostDescription, percentage)
                                        : std::string(kBoostDescription));
  return &banner;
}

Banner* NotificationFactory::CreateCrashGameWinNotification(const INotification& notification,
                                                            const CrashGameWinNotificationProperties& original) const {
  const auto& win = As<CrashGameWinNotification>(notification);
  auto& banner = Instantiate(original, nullptr);
  ShowAmount(*banner.WinAmount, win.WinAmount);
  return &banner;
}

// Takes no notification, because nothing in this banner depends on one.
Banner* NotificationFactory::CreateMissionChaseCompletedNotification(const Banner& original) const {
  return &Instantiate(original, nullptr);
}

Banner* NotificationFactory::CreateFrenzyMissionCompletedNotification(const Banner& original) const {
  return &Instantiate(original, nullptr);
}

// Reads the orientation at the moment of the call; a later rotation does not change an asset
// already requested. In portrait, FtueNextGenFirstMission gives FTUE_NG_Tooltip_Mission_Portrait.
std::string_view NotificationFactory::AssetNameOf(const NotificationDefinition& definition) const {
  return _orientation.IsPortrait() ? definition.PortraitAssetPath : definition.LandscapeAssetPath;
}

// Takes asset, bundle, group, but the provider expects group, bundle, asset. All are string views,
// so a mix-up would compile. They are copied into strings before this method returns, so the
// caller's text need not outlive the call.
Task<std::shared_ptr<GameObject>> NotificationFactory::LoadTemplate(std::string_view assetName,
                                                                    std::string_view bundleName,
                                                                    std::string_view bundleGroup, ProgressSink progress,
                                                                    CancellationToken token) const {
  return _bundles.LoadAsset<GameObject>(std::string(bundleGroup), std::string(bundleName), std::string(assetName),
                                        std::move(progress), std::move(token));
}

}  // namespace qs::notifications
