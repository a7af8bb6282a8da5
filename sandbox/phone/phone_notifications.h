#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/object.h"
#include "base/time.h"
#include "engine/native/java_value.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// The phone's notifications, behind the Java classes through which the client reaches them. The phone asks once whether
// the client may show any, and remembers the answer in a file. A due reminder covers the client until the player has
// opened it or swiped it away.
class PhoneNotifications final : public Object, public IPhoneQuestion {
 public:
  // With this, the backend can reach the phone. Nobody else may learn it.
  static constexpr const char* kPushToken = "push-token-of-ada";

  PhoneNotifications(std::shared_ptr<FakeJavaBridge> java, std::string file);

  bool IsAsked() const override;
  std::string Question() const override;
  std::vector<std::string> Answers() const override;
  void Answer(std::size_t index) override;

  // The player taps a message that the backend has pushed to the phone. If the client does not run yet, this is what
  // opens it.
  void TapPush(JsonObject action);
  // What a message does that leads to a place, by what the place is: "redirect=shop", "openUrl=https://news.test",
  // "openURLWebview=https://news.test", "offer_id=promotion".
  static JsonObject ReadAction(const std::string& text);

 private:
  struct Reminder {
    int Id = 0;
    std::string Title;
    std::string Text;
    JsonObject Data;
    std::string Profile;
    TimeSpan Due;

    bool IsDue() const;
  };

  void AddPermission();
  void AddChannels();
  void AddPushes();
  void AddReminders();
  template <class Function>
  void On(const char* method, Function function);
  void Tell(const std::string& method, const std::string& text) const;
  const Reminder* FindDue() const;

  const std::shared_ptr<FakeJavaBridge> _java;
  const std::string _file;
  std::optional<bool> _isAllowed;
  bool _asksPermission = false;
  bool _isListening = false;  // whether the client has told where it wants to be called
  std::string _tappedPush;    // until then
  std::set<std::string> _channels;
  std::map<int, Reminder> _reminders;
  // The Java objects that the client has filled last.
  JsonObject _map;
  Reminder _reminder;
};

}  // namespace qs::sandbox
