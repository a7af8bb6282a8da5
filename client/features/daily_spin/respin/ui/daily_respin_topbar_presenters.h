#pragma once

#include <cstdint>

#include "client/core/utils/collection_item_type.h"
#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/respin/daily_respin_coins_topbar_view.h"
#include "client/features/daily_spin/respin/daily_respin_topbar_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}

namespace qs::daily_spin {

class DailyRespinTopbarPresenter final : public views::BasePresenter<DailyRespinTopbarSubview> {
 public:
  void Initialize() override;

 private:
  void OnRespinUpdate(DailyRespinState);

  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
};

// Replaces the main bar as the target of the coins that fly.
class DailyRespinCoinsTopbarPresenter final : public views::BasePresenter<DailyRespinCoinsTopbarView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnCoinsLanded(std::int64_t, effects::CollectionItemType);

  std::int64_t _balance = 0;

  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
};

}  // namespace qs::daily_spin
