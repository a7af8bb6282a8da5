#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_button_view_provider.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::lobby {

class ILobbyBottomBarModel;

// A feature that has a button in the bottom bar.
class IBottomBarFeature {
 public:
  virtual ~IBottomBarFeature() = default;

  virtual BottomBarFeatureType FeatureType() const = 0;
  virtual void SetViewProvider(std::shared_ptr<BottomBarButtonViewProvider> provider) = 0;
  virtual const BottomBarButtonViewProvider* ViewProvider() const = 0;
  // The bar has created the feature's button. The feature takes it from the provider, and shows or hides it.
  virtual void SetupView() = 0;
  // Called before every build of the bar and when the lobby closes, even if the feature has no button.
  virtual void ClearView() = 0;
};

// The part of BottomBarFeature that does not depend on the button's class.
class BottomBarFeatureBase : public Model, public IBottomBarFeature {
 public:
  using Interfaces = TypeList<IBottomBarFeature>;

  void Initialize() override;
  void Reset() override { _button = nullptr; }

  void SetViewProvider(std::shared_ptr<BottomBarButtonViewProvider> provider) final {
    _viewProvider = std::move(provider);
  }
  const BottomBarButtonViewProvider* ViewProvider() const final { return _viewProvider.get(); }
  void SetupView() override;
  void ClearView() override;

 protected:
  // Runs once, when the first button is set up. A soft restart does not repeat it.
  virtual void Init() = 0;
  virtual bool GetButtonActiveState() const = 0;
  virtual void Click(const std::string& sourceLocation) = 0;
  // Runs once, when the feature flags have arrived.
  virtual void CheckFeatureAvailability() {}
  // Runs for each new button.
  virtual void UpdateBadgeVisibility() {}

  // Whether the last button was shown.
  bool IsActive() const { return _isActive; }
  // Rebuilds the bar if the state differs, since a button that appears or disappears moves the later ones.
  void UpdateActiveState(bool isActive);

  BottomBarFeatureButtonBase* AnyButton() const { return _button.Get(); }

 private:
  virtual bool CanUse(const BottomBarFeatureButtonBase& button) const = 0;

  void OnFeatureFlagsAvailable(bool areAvailable);
  void OnClicked();

  ILobbyBottomBarModel& _bottomBarModel = Inject<ILobbyBottomBarModel>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
  std::shared_ptr<BottomBarButtonViewProvider> _viewProvider;
  Handle<BottomBarFeatureButtonBase> _button;
  bool _isActive = false;
  bool _isInitialised = false;
};

// Decides whether a feature's button is shown, keeps the button up to date and handles its click. It lives as long as
// the client, while each build of the bar gives it a new button.
template <BottomBarFeatureType kType, class TButton>
class BottomBarFeature : public BottomBarFeatureBase {
 public:
  BottomBarFeatureType FeatureType() const final { return kType; }

 protected:
  // Null while the bar has no button for this feature.
  TButton* CurrentButton() const { return static_cast<TButton*>(AnyButton()); }

  void SetBadgeActive(bool isActive) {
    if (TButton* button = CurrentButton()) button->SetBadgeActive(isActive);
  }

 private:
  bool CanUse(const BottomBarFeatureButtonBase& button) const final { return dynamic_cast<const TButton*>(&button); }
};

}  // namespace qs::lobby
