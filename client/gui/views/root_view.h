#pragma once

#include <memory>
#include <vector>

#include "client/gui/views/back_button_listener.h"
#include "client/gui/views/state_machine_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::views {

// The interface of a whole screen, as its presenter uses it.
class IRootView : public virtual IManagedView, public virtual ISubView, public virtual IBackButtonListener {
 public:
  Event<> BackButtonPressed;

  // The orientation for which the view was created.
  virtual bool IsPortrait() const = 0;

  void OnBackButtonPressed() override { BackButtonPressed(); }
};

// Initialises the parts of a screen and creates their presenters.
class ISubViewInitialiser {
 public:
  virtual ~ISubViewInitialiser() = default;
  virtual void InitialiseSubView(ISubView& part) = 0;
  virtual void DestroySubView(ISubView& part) = 0;
};

// The base of every screen and popup. A new screen needs a subclass that lists its parts, a presenter with the logic,
// and a line in the feature's installer that binds the two:
//
//   class ProfileView : public BaseClosableView {
//    public:
//     Ref<Text> PlayerName{"_playerName"};
//   };
class RootView : public StateMachineView, public virtual IRootView {
 public:
  bool IsPortrait() const override { return StateMachineView::IsPortrait(); }

  // Templates that the view instantiates later. Their skins are loaded together with the view.
  virtual std::vector<GameObject*> GetListOfTemplatesToPreload() const { return {}; }
  // Objects of the view outside its own hierarchy whose skin placeholders must be filled too.
  virtual std::vector<GameObject*> GetListOfNonChildTemplateInstances() const { return {}; }
  // Called before the skin placeholders are filled.
  virtual void PreInitialize() {}

  // Called by the view provider to initialise all components.
  void InitializeView(bool isPortrait, std::shared_ptr<ISubViewInitialiser> subViewInitialiser);

  void AddSubView(SubView& part);
  void RemoveSubView(SubView& part);

 private:
  void DisposeComponent(IStateComponent& component) override;

  std::shared_ptr<ISubViewInitialiser> _subViewInitialiser;
};

}  // namespace qs::views
