#pragma once

#include <string>

namespace qs {

class WebTransfer;

// Whether the URL names a file on the device or in the package, rather than a server.
bool IsFileAddress(const std::string& address);

// Answers the request with the file that its address names.
void AnswerWithFile(WebTransfer& transfer);

}  // namespace qs
