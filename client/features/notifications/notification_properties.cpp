/*
 * Instantiates KnownComponent for the base banner and the five banners declared in the header, and
 * gives the jackpot banner's two name labels their translation keys.
 */
#include "client/features/notifications/notification_properties.h"

#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::notifications::NotificationBaseProperties>;
template class qs::KnownComponent<qs::notifications::ZarnelEarnedNotificationProperties>;
template class qs::KnownComponent<qs::notifications::BoostedZarnelNotificationProperties>;
template class qs::KnownComponent<qs::notifications::CrashGameWinNotificationProperties>;
template class qs::KnownComponent<qs::notifications::NotificationBaseJackpotWinProperties>;
template class qs::KnownComponent<qs::notifications::NotificationJackpotWinWithTierProperties>;

namespace qs::notifications {
namespace {

// The constant exists for its initialiser, which calls FinishSkeleton during the program's static
// initialisation; its value is not read here.
const bool kHasKeys = FinishSkeleton<NotificationBaseJackpotWinProperties>([](auto& banner) {
  banner.UserNameText->TranslationKey = "NOTIFICATIONS:JACKPOT_WINNER";
  banner.GameNameText->TranslationKey = "NOTIFICATIONS:JACKPOT_GAME";
});

}  // namespace
}  // namespace qs::notifications
