#pragma once

#include <memory>
#include <string>

#include "client/features/starscapes/constellation/badge_notification_widget.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::seasons {
struct BattlePass;
struct BattlePassLevel;
}  // namespace qs::seasons

namespace qs::starscapes {

// Which levels of the battle pass the widget shows. Either may be null.
struct ShownRanks {
  std::shared_ptr<const seasons::BattlePassLevel> Current;
  std::shared_ptr<const seasons::BattlePassLevel> Next;
};
// After a rise, the widget starts from the former rank. At the last rank, it stays on the one before.
ShownRanks ChooseShownRanks(const seasons::BattlePass& pass, bool isRankLevelUp);

struct RankProgressTexts {
  std::string Shown;
  std::string Unlocked;  // once the bar overflows
};
RankProgressTexts RankProgressOf(const seasons::BattlePass& pass, const ShownRanks& ranks, bool isLevelUnlocked);

// The player's rank and the way to the next one.
class StarscapesRankWidgetView final : public views::SubView {
 public:
  Event<> RanksButtonClicked;
  Event<> RankWidgetLoaded;  // the badge is there

  Setting<bool> IsServiceUpdateNeeded{"_isServiceUpdateNeeded"};  // fetches the battle passes first

  void Initialize() override;

  void Configure(const ShownRanks& ranks, const seasons::BattlePass& pass, const TemplateRef<GameObject>& badge);
  void UpdateUncollectedRewards(int count);
  void SetRanksButtonActive(bool isActive);
  // Has no effect until Configure, which shows a rise if a tier is unlocked.
  void CompleteLevel(const seasons::BattlePass& pass);

 private:
  void OnOverflowStarted() { _progressText->SetText(_unlockedProgressText); }

  Ref<RectTransform> _badgeTransform{"_badgeTransform"};
  Ref<GameObject> _progressSpinnerContainer{"_progressSpinnerContainer"};
  Ref<Button> _ranksButton{"_ranksButton", Presence::Optional};
  Ref<Animator> _widgetAnimator{"_widgetAnimator"};
  Ref<Text> _nameText{"_nameText"};
  Ref<Text> _progressText{"_progressText"};
  Setting<bool> _shouldShowNotification{"_shouldShowNotification"};

  Handle<BadgeNotificationWidget> _badgeNotification;  // inside the badge, at first hidden; null without one
  bool _isLevelUnlocked = false;
  std::string _unlockedProgressText;
};

}  // namespace qs::starscapes
