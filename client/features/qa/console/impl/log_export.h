#pragma once

#include <deque>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/qa/console/impl/debug_console_log_listener.h"

namespace qs::qa {

// Writes the log as an HTML page. The header and the footer come with the console.
class EmailWriter {
 public:
  using Facts = std::vector<std::pair<std::string, std::string>>;

  EmailWriter(std::string header, std::string footer) : _header(std::move(header)), _footer(std::move(footer)) {}

  void WriteToFile(const std::string& path, const std::deque<DebugConsoleLogListener::Message>& messages,
                   const Facts& gameInformation = {}) const;

 private:
  const std::string _header;
  const std::string _footer;
};

struct Email {
  std::string Message;
  std::string ToAddress;
  std::string Subject;
  std::vector<std::string> Attachments;  // the paths of text files
};

// Opens the device's mail composer.
void SendEmail(const Email& email);

// Shows words in angle brackets as text, such as the type in "List<int>". The page's own tags are left alone, and so is
// all from the screenshot on.
std::string EscapeWordsInBrackets(const std::string& page);

}  // namespace qs::qa
