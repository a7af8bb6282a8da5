/*
 * Registers itself as the page's interface and stores each command or event as one line of text,
 * in order, while a path search stays open until the test calls AnswerPath.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "client/features/script_rendering/bridge/callback_interface.h"

namespace qs::script_rendering {

// Records what a script game's page is told.
class FakePage final : public CallbackInterface {
 public:
  FakePage() { Register(); }

  std::vector<std::string> Messages;
  std::string AskedPath;
  Callback<const std::string&> AnswerPath;

  std::vector<std::string> TakeMessages() { return std::exchange(Messages, {}); }

  void SendCommandToTessaline(const std::string& command, const std::string& parameters) override {
    Messages.push_back(command + " " + parameters);
  }
  void SendExternalVideoEvent(const std::string& eventType, const std::string& data) override {
    Messages.push_back(eventType + " " + data);
  }
  void FindElementIdForPathInSceneGraph(const std::string& sceneFile, const std::string& nodePath,
                                        Callback<const std::string&> answered) override {
    // Holds one search: a second one overwrites the path and the callback of the first, which then
    // can no longer be answered through this object.
    AskedPath = sceneFile + ":" + nodePath;
    AnswerPath = std::move(answered);
  }
  void InformFirstFrameRendered() override {}
  void FireErrorEvent(const std::string&, bool) override {}
};

}  // namespace qs::script_rendering
