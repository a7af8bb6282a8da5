#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/topbar/ui/top_bar_view.h"

namespace qs::topbar {

// One concern of the top bar's presenter. A part never has to unsubscribe: after End, no callback reaches it, even if
// the models have replaced the objects that it subscribed to.
class TopBarPart : public Object {
 public:
  virtual void Start() = 0;
  virtual void OnTransitionInFinished() {}
  virtual void End() { Retire(); }

 protected:
  TopBarView& View() const { return *_view; }
  bool HasView() const { return static_cast<bool>(_view); }

 private:
  friend class TopBarParts;
  Handle<TopBarView> _view;
};

// The parts of one bar.
class TopBarParts {
 public:
  TopBarParts(Container& container, TopBarView& view) : _container(container), _view(&view) {}

  template <class Part>
  void Add() {
    TopBarPart& part = *_parts.emplace_back(_container.Create<Part>());
    part._view = _view;
    part.Start();
  }

  void OnTransitionInFinished() const {
    for (const auto& each : std::vector(_parts)) each->OnTransitionInFinished();
  }
  void End() {
    for (const auto& each : std::exchange(_parts, {})) each->End();
  }

 private:
  Container& _container;
  const Handle<TopBarView> _view;
  std::vector<std::shared_ptr<TopBarPart>> _parts;
};

// Each function is defined in its own file in parts/.
void AddBadges(TopBarParts& parts);
void AddSlotPlay(TopBarParts& parts);
void AddFrenzy(TopBarParts& parts);
void AddBalances(TopBarParts& parts);
void AddButtons(TopBarParts& parts);
void AddOffers(TopBarParts& parts);
void AddFlyInTargets(TopBarParts& parts);

}  // namespace qs::topbar
