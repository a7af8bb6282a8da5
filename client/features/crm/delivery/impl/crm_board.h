#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/object.h"

namespace qs::app {
class ITimeManager;
}

namespace qs::crm {

class CrmItem;

// The banners or the tiles. All of them are shown, each as soon as it is due.
class CrmBoard final : public Object {
 public:
  enum class Kind { Banners, Tiles };
  using Items = std::vector<std::shared_ptr<CrmItem>>;

  CrmBoard(Kind kind, app::ITimeManager& timers) : _kind(kind), _timers(timers) {}

  void Add(const std::shared_ptr<CrmItem>& item);
  // For an item that has ended.
  void Remove(const CrmItem& item);
  // For an item that finished loading while the board was off.
  void Suspend(const std::shared_ptr<CrmItem>& item);
  void AwaitListener(const std::shared_ptr<CrmItem>& item);
  void Clear();

  bool IsForBanners() const { return _kind == Kind::Banners; }
  bool IsEnabled() const { return _isEnabled; }
  void SetIsEnabled(bool isEnabled);
  void OnListenerAdded();

  // What an order of the backend can remove. Of banners, the shown ones come before those that wait.
  Items Removable() const;

 private:
  void ShowIfEnabled(const std::shared_ptr<CrmItem>& item);
  void Show(const std::shared_ptr<CrmItem>& item);
  // The waiting banner with the same offer, of which there is at most one.
  Items::iterator FindWaiting(const CrmItem& item);

  const Kind _kind;
  app::ITimeManager& _timers;

  Items _shown;      // banners, also while they load
  Items _undelayed;  // tiles that came without a delay
  Items _waiting;    // until the board is on
  Items _withoutListeners;
  bool _isEnabled = true;
};

}  // namespace qs::crm
