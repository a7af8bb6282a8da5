#pragma once

#include <memory>

#include "client/features/slots/meta/slot_meta_counter.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"

namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::lobby {

// Shows a game's meta counter on its tile: a marker for each point, and the time until the next point is lost.
class SlotMetaView : public Component {
 public:
  RefList<GameObject> ProgressViews{"_progressViews"};
  Ref<GameObject> LoaderPanel{"_loaderPanel"};
  Ref<GameObject> MainPanel{"_mainPanel"};
  Ref<GameObject> TimerPanel{"_timerPanel"};
  Ref<widgets::BaseDisplayTimer> Countdown{"_countdown"};
  Setting<float> TallTileScale{"_tallTileScale", 1};
  Setting<float> ExtendedTileScale{"_extendedTileScale", 1.2f};
  Setting<Vector2> TallTilePosition{"_tallTilePosition"};
  Setting<Vector2> ExtendedTilePosition{"_extendedTilePosition"};

  void Initialise(std::shared_ptr<slots::ISlotMetaCounter> counter);
  // 0 is the layout of the small tile, and 1 that of the expanded tile.
  void SetExpansionProgress(float progress);
  // Stops following the counter until the next Initialise.
  void ResetSubscriptions();

 protected:
  virtual void UpdateProgressViews();
  virtual void HandleTimerExpired() { TimerPanel->SetActive(false); }
  virtual void RefreshTimer();

  const slots::ISlotMetaCounter& Counter() const { return *_counter; }
  void ShowCountdown(TimeSpan time);

 private:
  void OnUpdate(float) override;
  void OnDestroyed() override { ResetSubscriptions(); }
  void OnProgressChanged();

  std::shared_ptr<slots::ISlotMetaCounter> _counter;
};

// Shows only the marker of the current count, and the time left as a bar too.
class StaticSlotMetaView final : public SlotMetaView {
 public:
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  // In seconds. While the counter is unavailable the bar is full if this is positive, and otherwise empty.
  Setting<float> StaticTime{"_staticTime"};

 private:
  void UpdateProgressViews() override;
  void HandleTimerExpired() override;
  void RefreshTimer() override;
};

struct SlotMetaViewFactory {
  // Null if the counter is null. Logs a warning and returns null if the counter's feature has no template.
  static std::shared_ptr<const SlotMetaView> GetSlotMetaViewTemplate(const slots::ISlotMetaCounter* counter,
                                                                     assets::IAssetBundlesService& assetBundles);
};

}  // namespace qs::lobby
