/*
 * Sets up a stage on which a test opens one part of the wheel's popup together with the presenter
 * that drives it. The constructor registers fake models, a fake clock and a slot in the stage's
 * container. A test changes the fields of a fake, raises its events and then looks at the view.
 * Fields that a presenter reads when it is created have to be set before the part is opened.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/daily_spin/testing/fake_daily_respin_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_return_bonus_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_store_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_wheel_rewards_model.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {

// One object that is both an Object and the fake, so that the test sets state on the very instance
// that is registered in the container.
template <class Fake>
struct Neighbour final : Object, Fake {};

// The parts of the wheel's popup with their own presenters, on models whose state the test sets.
class WheelPartsFixture : public testing::Test {
 protected:
  WheelPartsFixture() {
    // The texts go into a shared facade instead of the container. The letter K is what lets 25,000
    // show as 25K.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}});
    Container& container = _stage.Container();
    container.Instance(_model).As<IDailySupremeSpinModel>();
    container.Instance(_respin).As<IDailyRespinModel>();
    container.Instance(_returnBonus).As<IDailySupremeSpinReturnBonusModel>();
    container.Instance(_rewards).As<IDailySupremeSpinWheelRewardsModel>();
    container.Instance(_store).As<IDailySupremeSpinStoreModel>();
    container.Instance(Make<app::FakeServerTimeProvider>()).As<app::IServerTimeProvider>();
    app::BindSlot(container, "TimeManager");
    Composition::Initialize(container);
    _rewards->Segments = FakeDailySupremeSpinWheelRewardsModel::FullWheel();
  }

  template <class View, class Presenter>
  View& OpenPart() {
    // The pair is bound before CreatePresenter needs it, and the view is initialized before a
    // presenter gets hold of it.
    _stage.Presenters().Bind<View, Presenter>();
    auto& part = _stage.Open<View>();
    part.Initialize();
    _stage.Presenters().CreatePresenter(part);
    return part;
  }
  // Reads the clock that is registered in the container, so cooldowns set from it match the time
  // that the presenters see there.
  DateTime Now() { return _stage.Container().Get<app::IServerTimeProvider>().Time().Now(); }

  views::ViewStage _stage;
  const std::shared_ptr<Neighbour<FakeDailySupremeSpinModel>> _model = Make<Neighbour<FakeDailySupremeSpinModel>>();
  const std::shared_ptr<Neighbour<FakeDailyRespinModel>> _respin = Make<Neighbour<FakeDailyRespinModel>>();
  const std::shared_ptr<Neighbour<FakeDailySupremeSpinReturnBonusModel>> _returnBonus =
      Make<Neighbour<FakeDailySupremeSpinReturnBonusModel>>();
  const std::shared_ptr<Neighbour<FakeDailySupremeSpinWheelRewardsModel>> _rewards =
      Make<Neighbour<FakeDailySupremeSpinWheelRewardsModel>>();
  const std::shared_ptr<Neighbour<FakeDailySupremeSpinStoreModel>> _store =
      Make<Neighbour<FakeDailySupremeSpinStoreModel>>();
};

}  // namespace qs::daily_spin
