/*
 * Declares the holder of the UI states, which offers them in two forms: the raw table through
 * States() and a derived, immutable snapshot through State(). Public changes alter the table with
 * SetActive() first and then replace the snapshot with Publish().
 */
#pragma once

#include <memory>
#include <vector>

#include "client/core/app/ui_state_model.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class UIStateModel final : public Model, public IUIStateModel {
 public:
  // Fills the table before first use, since SetActive() throws for a state that it does not find.
  UIStateModel() { Reset(); }

  // Refers to the live table. Reset() reassigns the vector, so iterators and references to its
  // entries do not outlast it.
  const std::vector<UIStateDefinition>& States() const override { return _states; }
  collections::IBindableProperty<std::shared_ptr<const StateProperties>>& State() override { return _state; }
  UIState Location() const override { return _state.Value()->Location; }

  void UpdateState(UIState state, bool isActive) override;
  bool GetActiveStatus(UIState state) const override;
  void ChangeState(UIState from, UIState to) override;
  void UpdateStates(const std::vector<UIStateActiveStatus>& states) override;
  UIState GetLocationOfLayer(UILayer layer) const override;

  // Makes the preloader the only active state.
  void Reset() override;

 private:
  void SetActive(UIState state, bool isActive);
  bool HasActive(ActionFlag flag) const;
  void Publish();

  // Starts with an object instead of null, and Publish() puts in only new objects, so Location()
  // can dereference the value without a check.
  collections::MutableBindableProperty<std::shared_ptr<const StateProperties>> _state{
      std::make_shared<const StateProperties>()};
  std::vector<UIStateDefinition> _states;
};

}  // namespace qs::app
