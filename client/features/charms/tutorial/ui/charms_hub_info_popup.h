/*
 * Declares a closable popup and its presenter. The view only binds the animator, and the presenter
 * decides in Initialize() whether it runs, by asking the tutorial manager.
 */
#pragma once

#include "client/features/charms/parts/action_invoker_closable_presenter.h"
#include "client/gui/views/closable_view.h"
#include "engine/motion/animator.h"

namespace qs::charms {

class ICharmsJourneysTutorialManager;

// Explains charms. The tutorial begins with it.
class CharmsHubInfoPopupView final : public views::BaseClosableView {
 public:
  // Its enabled state is set once, when the presenter is initialised.
  Ref<Animator> Motion{"_animator"};
};

class CharmsHubInfoPopupPresenter final : public ActionInvokerClosablePresenter<CharmsHubInfoPopupView> {
 public:
  void Initialize() override;

 private:
  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
};

}  // namespace qs::charms
