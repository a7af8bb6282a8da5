#pragma once

#include <memory>
#include <vector>

#include "client/gui/views/back_button_listener.h"
#include "client/gui/views/state_machine_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::views {

// A whole screen, for its presenter.
class IRootView : public virtual IManagedView, public virtual ISubView, public virtual IBackButtonListener {
 public:
  Event<> BackButtonPressed;

  // The orientation for which it was made.
  virtual bool IsPortrait() const = 0;

  void OnBackButtonPressed() override { BackButtonPressed(); }
};

// Brings the parts of a screen to life, each with its presenter.
class ISubViewInitialiser {
 public:
  virtual ~ISubViewInitialiser() = default;
  virtual void InitialiseSubView(ISubView& part) = 0;
  virtual void DestroySubView(ISubView& part) = 0;
};

// The base of every screen and popup. A new one is this class with its parts, a presenter with its logic, and a line in
// the feature's installer that binds them:
//
//   class ProfileView : public BaseClosableView {
//    public:
//     Ref<Text> PlayerName{"_playerName"};
//   };
class RootView : public StateMachineView, public virtual IRootView {
 public:
  bool IsPortrait() const override { return StateMachineView::IsPortrait(); }

  // Templates that the view will copy later: what skins put into them is loaded together with the view.
  virtual std::vector<GameObject*> GetListOfTemplatesToPreload() const { return {}; }
  // Objects of the view that lie outside its own tree, for skins as well.
  virtual std::vector<GameObject*> GetListOfNonChildTemplateInstances() const { return {}; }
  // Before skins fill their places.
  virtual void PreInitialize() {}

  // For the view provider: the first step of all components.
  void InitializeView(bool isPortrait, std::shared_ptr<ISubViewInitialiser> subViewInitialiser);

  void AddSubView(SubView& part);
  void RemoveSubView(SubView& part);

 private:
  void DisposeComponent(IStateComponent& component) override;

  std::shared_ptr<ISubViewInitialiser> _subViewInitialiser;
};

}  // namespace qs::views
