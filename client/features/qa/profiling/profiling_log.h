#pragma once

#include <string>
#include <string_view>

#include "base/object.h"
#include "base/time.h"
#include "client/features/qa/profiling/file_output_service.h"
#include "client/features/qa/profiling/server_output_service.h"

namespace qs::qa {

// Where the profiling services write to.
struct ProfilingOutput {
  FileOutputService& Files;
  ServerOutputService& Server;
};

// The base of the profiling services. Each renders all that it has recorded as a table of tab-separated text.
class ProfilingLog : public Object {
 public:
  virtual std::string ToText() const = 0;

  void PrintToDebugLog() const;
  // Throws an IoException if the file cannot be written.
  void PrintToFile(FileSaveAction action = FileSaveAction::PrintFilePath) const;
  void PrintToServer(ServerSuccessAction action = ServerSuccessAction::PrintUrl) const;

 protected:
  // The title names the file and the message to the server.
  ProfilingLog(const ProfilingOutput& output, std::string title) : _output(output), _title(std::move(title)) {}

  // On the 12-hour clock, without a marker for the afternoon.
  static std::string TextOf(DateTime moment);

  const ProfilingOutput _output;

 private:
  const std::string _title;
};

}  // namespace qs::qa
