#pragma once

#include <string>

namespace qs {

class WebTransfer;

// Whether the address names a file of the device or of the package, and no server.
bool IsFileAddress(const std::string& address);

// Answers the request with the file that its address names.
void AnswerWithFile(WebTransfer& transfer);

}  // namespace qs
