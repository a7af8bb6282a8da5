#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/object.h"
#include "base/task.h"
#include "base/time.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_kinds.h"

namespace qs::crm {

class CrmBoard;
class CrmQueue;
class CrmService;

// One received CRM, from its arrival to its end. A queue or a board decides when it is shown.
class CrmItem : public Object, public ICrmItem {
 public:
  enum class End {
    Removed,
    GivenUp  // too late, or its images are missing
  };

  struct Origin {
    CrmService& Service;
    int Number;  // counts the CRMs of this program run
    std::shared_ptr<api::crm::ICrm> Crm;
    bool HasTopPriority = false;
    bool AreActionsLogged = true;
    std::optional<DateTime> FirstShown;  // in an earlier run, or before the backend sent it again
  };

  std::shared_ptr<api::crm::ICrm> Crm() const override { return _origin.Crm; }
  std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const override;
  std::shared_ptr<const CrmAssets> Assets() const override { return _assets; }
  TimeSpan TimeLeft() const override;
  bool IsShown() const override { return _isShown; }
  std::shared_ptr<IPromise<>> Shown(CrmAction action) override;
  std::shared_ptr<IPromise<>> Clicked(CrmClickData data, CrmAction action) override;
  std::shared_ptr<IPromise<>> Closed(CrmAction) override { return ForceClose(); }

  bool IsDue() const;
  TimeSpan TimeUntilDue() const;
  // Whether it has been due for so long that it must not be shown any more.
  bool IsOverdue() const;
  bool HasListeners() const;
  // Whether its listeners have it, or it has ended.
  bool IsReleased() const { return _state != State::Pending; }
  bool IsClosed() const { return _state == State::Closed; }
  // Also if its time is up, which leaves it with its listeners.
  bool IsOver() const { return IsClosed() || TimeLeft() <= TimeSpan(); }
  // Whether it waits and answers a link or a notification that the player has tapped. The backend sends it only once.
  bool OutlastsRestart() const { return _origin.HasTopPriority && !IsReleased(); }
  // The order in which popups are shown.
  bool GoesBefore(const CrmItem& other) const;

  // Downloads the images, unless it has them already, and then calls the listeners.
  void Show();
  std::shared_ptr<IPromise<>> ForceClose();
  void Expire();
  // Ends it without a report to the backend. Returns false if it has already ended.
  bool Finish(End end);
  // Ends it without a trace. Nothing that it still waits for has an effect.
  void Drop();

  const CrmDeliveryKind DeliveryKind;
  const CrmTargetKind TargetKind;

 protected:
  enum class State {
    Pending,
    Ready,  // its listeners have it
    Open,   // the player has seen it
    Closed
  };

  explicit CrmItem(Origin origin);

  // The switch of its queue or board.
  virtual bool IsEnabled() const = 0;
  // Called when the images have arrived while the switch is off.
  virtual void Suspend() = 0;
  virtual void OnEnd(End end) = 0;
  virtual State StateAfterClick() const = 0;
  virtual std::string NameOf(const char* action) const { return action; }
  virtual bool IsRemembered() const { return false; }
  // Called when its listeners get it. Its time may have begun to run earlier.
  virtual void StartTime();
  virtual void Release();
  // Tells its listeners that it is no longer valid.
  virtual void Withdraw();

  void StartTime(DateTime from, std::optional<int> seconds);
  std::shared_ptr<IPromise<>> Report(std::string action, const CrmClickData& data = {}, bool withToken = true);
  void ReportEvent(const char* action);
  DateTime Now() const;

  const Origin _origin;

 private:
  bool CanBecome(State next) const;
  bool Become(State next);
  Task<> Load(std::vector<std::string> urls);
  void OnLoaded();
  void FailLoading();
  void OnTimeUp();

  const DateTime _dueAt;
  State _state = State::Pending;
  bool _isShown = false;
  bool _isDropped = false;
  std::shared_ptr<const CrmAssets> _assets;
  DateTime _timeRunsFrom;
  TimeSpan _duration;
};

// A popup. A click closes it.
class CrmPopupItem final : public CrmItem {
 public:
  CrmPopupItem(Origin origin, CrmQueue& queue) : CrmItem(std::move(origin)), _queue(queue) {}

 protected:
  bool IsEnabled() const override;
  void Suspend() override;
  void OnEnd(End end) override;
  State StateAfterClick() const override { return State::Closed; }

 private:
  CrmQueue& _queue;
};

// A banner or a tile. It stays when its popup closes, so the secondary actions only report what the player does with
// that popup.
class CrmBoardItem final : public CrmItem {
 public:
  CrmBoardItem(Origin origin, CrmBoard& board) : CrmItem(std::move(origin)), _board(board) {}

  // Ends it once the backend has the player's click.
  void Retire();

  std::shared_ptr<IPromise<>> Shown(CrmAction action) override;
  std::shared_ptr<IPromise<>> Clicked(CrmClickData data, CrmAction action) override;
  std::shared_ptr<IPromise<>> Closed(CrmAction action) override;

 protected:
  bool IsEnabled() const override;
  void Suspend() override;
  void OnEnd(End end) override;
  State StateAfterClick() const override { return State::Open; }
  std::string NameOf(const char* action) const override;
  bool IsRemembered() const override;
  void StartTime() override;
  void Release() override;
  void Withdraw() override;

 private:
  CrmBoard& _board;
  std::shared_ptr<IPromise<>> _click;  // the last one, null before
};

}  // namespace qs::crm
