/*
 * Plays the CRM service for tests: listeners are kept by pair of delivery kind and target kind,
 * and Deliver or Withdraw calls those registered for the item's own pair. Initialise with a
 * positive queue limit must come before Subscribe, or the subscription is lost without an error.
 * Postponed items wait until the test calls AskAgain.
 */
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <utility>

#include "base/container.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_service.h"

namespace qs::crm {

// Delivers what the test gives it. As the real service does, it ignores listeners until it is configured.
class FakeCrmService final : public Object, public ICrmService {
 public:
  using Interfaces = TypeList<ICrmService>;

  // Assigns and returns in one step: a limit of 0 leaves the service unconfigured and yields
  // false.
  bool Initialise(int queueLimit, int, std::optional<int>) override { return _isConfigured = queueLimit > 0; }
  void Subscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) override {
    for (const auto each : targets) {
      if (_isConfigured) _listeners[{delivery, each}] += listener;
    }
  }
  void SubscribeToRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) override {
    for (const auto each : targets) {
      if (_isConfigured) _removingListeners[{delivery, each}] += listener;
    }
  }
  // Does nothing, so a listener stays registered and its owner must outlive later deliveries.
  void Unsubscribe(CrmDeliveryKind, const CrmTargetKinds&, const Listener&) override {}
  void UnsubscribeFromRemoving(CrmDeliveryKind, const CrmTargetKinds&, const Listener&) override {}
  bool IsEnabled() const override { return _isEnabled; }
  void SetIsEnabled(bool isEnabled) override { _isEnabled = isEnabled; }
  void Add(std::shared_ptr<api::crm::ICrm>, bool, bool) override {}
  void ClearQueue() override {}
  // As if the backend already had the click.
  void Retire(ICrmItem& item) override { Withdraw(std::shared_ptr<ICrmItem>(std::shared_ptr<void>(), &item)); }
  void Postpone(const std::shared_ptr<ICrmItem>& item, Listener listener) override {
    // The item is captured by value, so it stays alive until it is asked for again.
    _postponed += [item, listener = std::move(listener)] { listener(item); };
  }

  // An item whose pair has no listener is dropped quietly: the lookup creates an empty event.
  void Deliver(const std::shared_ptr<ICrmItem>& item) { _listeners[KindsOf(*item)](item); }
  // Retire passes a pointer that does not own the item, so a removing listener must not keep it
  // beyond the item's life.
  void Withdraw(const std::shared_ptr<ICrmItem>& item) { _removingListeners[KindsOf(*item)](item); }
  // Lets the time pass for which the items are postponed.
  void AskAgain() { std::exchange(_postponed, {})(); }

 private:
  using Kinds = std::pair<CrmDeliveryKind, CrmTargetKind>;
  static Kinds KindsOf(const ICrmItem& item) { return {KindOf(item.DeliveryMethod()), KindOf(item.Target())}; }

  std::map<Kinds, Event<const std::shared_ptr<ICrmItem>&>> _listeners;
  std::map<Kinds, Event<const std::shared_ptr<ICrmItem>&>> _removingListeners;
  // AskAgain empties this before it runs the old content, so an item postponed again by its
  // listener waits for the next call.
  Event<> _postponed;
  bool _isConfigured = false;
  bool _isEnabled = true;
};

}  // namespace qs::crm
