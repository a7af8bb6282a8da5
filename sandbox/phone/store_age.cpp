/*
 * Plays the store's age plugin towards the client. A call of askUserAge either sends a canned JSON
 * result at once or marks the question as asked, and then the index of the chosen answer selects
 * the result. Both ways end in the same scene message.
 */
#include "sandbox/phone/store_age.h"

#include "engine/native/scene_message.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {
namespace {

// In the order of the canned results.
constexpr struct {
  const char* Answer;
  const char* Result;
} kResults[] = {
    {"Yes, I am 25", R"({"Status": 0, "VerificationMethod": 2, "AgeLower": 18, "AgeUpper": null})"},
    {"Yes, I am 15", R"({"Status": 1, "VerificationMethod": 6, "AgeLower": 13, "AgeUpper": 17})"},
    {"The store doesn't know", R"({"Status": 2})"},
    {"Let the store be missing", R"({"Status": 4, "ErrorCode": -1})"},
    {"Let the store be too old", R"({"Status": 4, "ErrorCode": -7})"},
    {"Let the store fail", R"({"Status": 4, "ErrorCode": -100, "Retryable": true})"},
    {"No", R"({"Status": 3})"},
};

void Tell(std::size_t result) { SendSceneMessage("StoreAgeBridge", "OnAgeRequestCompleted", kResults[result].Result); }

}  // namespace

StoreAge::StoreAge(FakeJavaBridge& java) {
  java.OnCall("com.orvane.vantor.age_gate.StoreAgePlugin", "askUserAge",
              {this, [this](const JavaArguments& arguments) { AskUserAge(arguments.at(1).As<int>()); }});
}

void StoreAge::AskUserAge(int cannedResult) {
  if (cannedResult > 0) return Tell(cannedResult - 1);
  _isAsked = true;
}

std::vector<std::string> StoreAge::Answers() const {
  std::vector<std::string> answers;
  for (const auto& each : kResults) answers.emplace_back(each.Answer);
  return answers;
}

void StoreAge::Answer(std::size_t index) {
  // Closes the question before the client hears of it.
  _isAsked = false;
  Tell(index);
}

}  // namespace qs::sandbox
