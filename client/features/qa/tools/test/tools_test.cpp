#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "base/thread_pool.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/qa/tools/command_line.h"
#include "client/features/qa/tools/git_hub_service.h"
#include "client/features/qa/tools/google_drive_service.h"
#include "client/features/qa/tools/template_editor.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/files/files.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/rsa_key.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"
#include "engine/ui/text.h"

namespace qs::qa {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class QaToolsTest : public testing::Test, protected Stage {
 protected:
  QaToolsTest() { Engine().At(Moment::Render) += &ThreadPool::WaitUntilIdle; }

  template <class T>
  T Await(Task<T> task) {
    WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }
  template <class T>
  std::string FailureOf(Task<T> task) {
    WaitUntil([&] { return task.IsDone(); });
    task.Ignore();
    return task.IsFailed() ? MessageOf(task.Failure()) : "";
  }
  // The requests since the last time: "POST /pulls {...}".
  std::vector<std::string> Sent() {
    std::vector<std::string> sent;
    for (const SentRequest& each : Backend().TakeSent()) {
      const std::string address = each.Url.substr(each.Url.find('/', std::string("https://").size()));
      sent.push_back(each.Method + ' ' + address + (each.Body.empty() ? "" : ' ' + each.Body));
    }
    return sent;
  }
};

class GitHubTest : public QaToolsTest {
 protected:
  GitHubTest() {
    Backend().Answer("GET /repos/me/game/git/ref/heads/*", {.Status = 404});
    Backend().Answer("GET /repos/me/game/git/ref/heads/main", {.Body = R"({"object": {"sha": "m1"}})"});
    Backend().Answer("POST /repos/me/game/git/*", [](const SentRequest& request) {
      return ScriptedAnswer{.Status = 201, .Body = R"({"ref": "r", "sha": "new-)" + request.Path.substr(19) + "\"}"};
    });
  }

  GitHubService _gitHub{{.Token = "T", .RepoUrl = "https://git.test/repos/me/game", .PrBody = "By a tool"}};
};

TEST_F(GitHubTest, PublishesFilesOnANewBranch) {
  EXPECT_EQ(Await(_gitHub.CommitFiles("Add", "main", "a/b #1", {{"x.txt", "hi"}})), "new-commits");
  const auto requests = Backend().Sent();
  EXPECT_EQ(*requests[0].Headers.Find("Authorization"), "Bearer T");
  EXPECT_THAT(Sent(),
              ElementsAre("GET /repos/me/game/git/ref/heads/main", "GET /repos/me/game/git/ref/heads/a/b%20%231",
                          R"(POST /repos/me/game/git/blobs {"content":"aGk=","encoding":"base64"})",
                          R"(POST /repos/me/game/git/trees {"base_tree":"m1","tree":[)"
                          R"({"path":"x.txt","mode":"100644","type":"blob","sha":"new-blobs"}]})",
                          R"(POST /repos/me/game/git/commits {"message":"Add","tree":"new-trees","parents":["m1"]})"));

  EXPECT_TRUE(Await(_gitHub.CreateOrUpdateBranch("a/b #1", "c1")));
  EXPECT_EQ(Sent().back(), R"(POST /repos/me/game/git/refs {"ref":"refs/heads/a/b #1","sha":"c1"})");
  Backend().Answer("PATCH /repos/me/game/git/refs/heads/main", {.Body = R"({"ref": "refs/heads/main"})"});
  EXPECT_TRUE(Await(_gitHub.CreateOrUpdateBranch("main", "c1")));
  EXPECT_EQ(Sent().back(), R"(PATCH /repos/me/game/git/refs/heads/main {"sha":"c1","force":false})");
}

TEST_F(GitHubTest, OpensOnePullRequest) {
  Backend().AnswerOnce("GET /repos/me/game/pulls", {.Body = "[]"});
  Backend().Answer("GET /repos/me/game/pulls", {.Body = R"([{"number": 5}])"});
  Backend().Answer("POST /repos/me/game/pulls", {.Status = 201, .Body = R"({"id": 9000000000, "number": 5})"});
  Backend().Answer("POST /repos/me/game/issues/5/labels", {.Body = "[]"});
  const auto made = Await(_gitHub.CreatePullRequest("Add", "texts", "main"));
  ASSERT_TRUE(made);
  EXPECT_EQ(made->Id, 9'000'000'000);
  Await(_gitHub.AddLabelsToPullRequest(made->Number, {"a", "b"}));
  EXPECT_THAT(
      Sent(),
      ElementsAre("GET /repos/me/game/pulls?state=open&head=me:texts&base=main",
                  R"(POST /repos/me/game/pulls {"title":"Add","head":"texts","base":"main","body":"By a tool"})",
                  R"(POST /repos/me/game/issues/5/labels {"labels":["a","b"]})"));
  EXPECT_FALSE(Await(_gitHub.CreatePullRequest("Add", "texts", "main")));
}

TEST_F(GitHubTest, TakesOnlyAMissingBranchForOne) {
  EXPECT_FALSE(Await(_gitHub.IsBranchWithNameExists("texts")));
  Backend().Answer("GET /repos/me/game/git/ref/heads/texts", {.Status = 422, .Body = "line 404"});
  EXPECT_EQ(FailureOf(_gitHub.IsBranchWithNameExists("texts")), "422: Unprocessable Entity - line 404");
  Backend().Answer("GET /repos/me/game/git/ref/heads/texts", {.Fault = Mishap::Drop});
  EXPECT_NE(FailureOf(_gitHub.CommitFiles("Add", "main", "texts", {})), "");
}

TEST_F(QaToolsTest, TheDriveListsAFolderWithAllBelowIt) {
  const GoogleDriveService drive(
      {.DriveUrl = "https://drive.test/files", .DownloadUrl = "https://drive.test/files/{0}?alt=media", .Token = "T"});
  const std::map<std::string, const char*> lists{
      {"'root' in parents and mimeType = 'application/vnd.google-apps.folder'",
       R"([{"id": "a", "name": "A"}, {"id": "b", "name": "B"}])"},
      {"'root' in parents and mimeType != 'application/vnd.google-apps.folder'", R"([{"name": "c.txt"}])"},
      {"'a' in parents and mimeType != 'application/vnd.google-apps.folder'", R"([{"name": "a.txt"}])"},
      {"'b' in parents and mimeType != 'application/vnd.google-apps.folder'", R"([{"name": "b.txt"}])"},
  };
  Backend().Answer("GET /files", [&](const SentRequest& request) {
    const auto list = lists.find(request.Parameter("q"));
    return ScriptedAnswer{.Body = list == lists.end() ? "{}" : std::string(R"({"files": )") + list->second + '}'};
  });
  std::vector<std::string> names;
  for (const auto& each : Await(drive.GetFilesInFolderAndSubfolders("root"))) names.push_back(each.Name);
  EXPECT_THAT(names, ElementsAre("A/a.txt", "B/b.txt", "c.txt"));
  EXPECT_EQ(*Backend().Sent()[0].Headers.Find("Authorization"), "Bearer T");

  Sent();
  Await(drive.ListFilesAsync());
  Await(drive.ListFilesAsync("name = 'x'", "p=2"));
  Await(drive.GetFilesInAFolder("it's&"));
  EXPECT_THAT(Sent(), ElementsAre("GET /files?fields=nextPageToken,files(id,name,mimeType,parents)"
                                  "&includeItemsFromAllDrives=true&supportsAllDrives=true",
                                  "GET /files?fields=nextPageToken,files(id,name,mimeType,parents)"
                                  "&q=name+%3D+%27x%27&pageToken=p=2"
                                  "&includeItemsFromAllDrives=true&supportsAllDrives=true",
                                  "GET /files?q='it%5C%27s%26'+in+parents&fields=nextPageToken,files(id,name,mimeType)"
                                  "&includeItemsFromAllDrives=true&supportsAllDrives=true"));

  Backend().Answer("GET /files/7", {.Body = "bytes"});
  EXPECT_EQ(Await(drive.GetFileFromDriveAsync("7")), "bytes");
  Backend().Answer("GET /files/7", {.Status = 404, .Body = "gone"});
  EXPECT_EQ(FailureOf(drive.GetFileFromDriveAsync("7")), "404: Not Found - gone");
  EXPECT_EQ(GoogleDriveService::GetFolderIdFromUrl("https://drive.test/folders/abc"), "abc");
}

TEST_F(QaToolsTest, ASignedRequestGetsAnAccessToken) {
  const GoogleAuthenticationService service("https://auth.test/token");
  Backend().AnswerOnce("POST /token", {.Status = 400, .Body = R"({"error": "invalid_grant"})"});
  Backend().AnswerOnce("POST /token", {.Body = R"({"access_token": "A"})"});
  Backend().AnswerOnce("POST /token", {.Body = "[]"});
  EXPECT_FALSE(Await(service.GetAccessTokenAsync("me@a.test", TestRsaKey(), {"read", "write"})));
  EXPECT_EQ(Await(service.GetAccessTokenAsync("me@a.test", TestRsaKey())), "A");
  EXPECT_NE(FailureOf(service.GetAccessTokenAsync("me@a.test", TestRsaKey())), "");
  EXPECT_EQ(FailureOf(service.GetAccessTokenAsync("me@a.test", "-----BEGIN PUBLIC KEY-----\nAAAA")),
            "Unsupported PEM object type: PUBLIC KEY");

  const std::string claims = R"({"iss":"me@a.test","scope":"read write","aud":"https://oauth2.googleapis.com/token",)"
                             R"("exp":1772456400,"iat":1772452800})";
  const std::string input = ToBase64Url(R"({"alg":"RS256","typ":"JWT"})") + '.' + ToBase64Url(claims);
  EXPECT_EQ(Backend().Sent()[0].Body, "grant_type=urn%3Aietf%3Aparams%3Aoauth%3Agrant-type%3Ajwt-bearer&assertion=" +
                                          input + '.' + ToBase64Url(SignRsaSha256(input, TestRsaKey())));
}

class CommandLineTest : public QaToolsTest {
 protected:
  CommandLineTest() {
    ::setenv("SHELL", "/bin/bash", 1);
    ::setenv("HOME", _home.c_str(), 1);
    std::filesystem::create_directories(_home + "/it's here");
    qs::Platform::Get<IFiles>().Write(_home + "/.bash_profile", "GREETING='good day'");
    std::filesystem::current_path(_home + "/it's here");
  }
  ~CommandLineTest() override {
    std::filesystem::current_path(_folder);
    ::setenv("SHELL", _shell.c_str(), 1);
    ::setenv("HOME", _userHome.c_str(), 1);
  }

  static std::string Variable(const char* name) { return std::getenv(name) ? std::getenv(name) : ""; }

  const std::string _home = Platform().Root / "home";

 private:
  const std::string _shell = Variable("SHELL");
  const std::string _userHome = Variable("HOME");
  const std::filesystem::path _folder = std::filesystem::current_path();
};

TEST_F(CommandLineTest, ACommandRunsInTheDevelopersShell) {
  EXPECT_EQ(Await(CommandLineUtility::Run("echo \"$GREETING\"; basename \"$PWD\"; printf end", "/", true)),
            "good day\nit's here\nend\n");
  const auto log = Platform().Log->Texts(LogKind::Log);
  EXPECT_THAT(log, Contains(HasSubstr("> good day")));
  EXPECT_THAT(log, Contains(HasSubstr("> Command succeeded")));
  EXPECT_EQ(Await(CommandLineUtility::Run("false")), "");
}

TEST_F(CommandLineTest, ACommandThatComplainsFails) {
  ExpectError("Command failed with exception");
  // More than a pipe holds, on both streams.
  const std::string complaint =
      FailureOf(CommandLineUtility::Run("head -c 300000 /dev/zero | tr '\\0' e >&2; head -c 300000 /dev/zero"));
  EXPECT_EQ(complaint, std::string(300'000, 'e'));
  ::setenv("SHELL", "/bin/fish", 1);
  EXPECT_EQ(FailureOf(CommandLineUtility::Run("true")), "Shell /bin/fish is not supported.");
  ::setenv("SHELL", "/bin/zsh", 1);
  EXPECT_EQ(FailureOf(CommandLineUtility::Run("true")), _home + "/.zshrc");
}

class TierNames final : public SearchableStringArrayProvider {
 public:
  int Requests = 0;

 private:
  Task<Context> GetSearchContextInternal() override {
    if (++Requests == 1) throw IoException("offline");
    co_return std::make_shared<SearchContext>(std::vector<std::string>{"Gold", "Old gold"}, std::vector<std::string>());
  }
};

struct Results final : IAutocompleteSearchField {
  void AddResult(const std::string& result) override { Shown.push_back(result); }
  void ClearResults() override { Shown.clear(); }
  std::vector<std::string> Shown;
};

TEST_F(QaToolsTest, ASearchFieldOffersWhatContainsItsText) {
  ExpectError("offline");
  const auto names = Make<TierNames>();
  Results results;
  EXPECT_EQ(FailureOf(names->GetSearchContext()), "offline");
  names->OnInputChanged("", results);
  EXPECT_THAT(results.Shown, IsEmpty());
  Await(names->GetSearchContext());
  Await(names->GetSearchContext());
  EXPECT_EQ(names->Requests, 2);
  names->OnInputChanged("Gold", results);
  EXPECT_THAT(results.Shown, ElementsAre("Gold"));
  names->OnInputChanged("  ", results);
  EXPECT_THAT(results.Shown, ElementsAre("None", "Gold", "Old gold"));
  EXPECT_EQ(SearchableStringArrayProvider::GetString("None"), "");
}

TEST_F(QaToolsTest, TextsAreNamedAfterTheirFonts) {
  auto& tool = Canvas().Add<EditorFontArchiveTool>();
  auto& text = Canvas().AddChild("Sample").Add<qs::Text>();
  const auto material = Material::ForInterface()->Copy();
  material->Name = "Bold red";
  text.SetMaterial(material);
  tool.RenameFonts = true;
  Step();
  text.SetText("edited");
  Step();
  EXPECT_EQ(text.Name(), "Bold red");
  EXPECT_EQ(text.GetText(), "edited");
}

}  // namespace
}  // namespace qs::qa
