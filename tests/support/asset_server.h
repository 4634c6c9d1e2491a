/*
 * Serves a catalogue and its files from memory over local HTTP. Add stores the bytes and writes
 * the matching catalogue entry under one lock, and Serve takes the same lock to answer, so a
 * request never sees one without the other. A test hands GetRecord's result to the client, which
 * carries the server's address.
 */
#pragma once

#include <openssl/evp.h>

#include <map>
#include <mutex>
#include <string>

#include "core/device/project_settings.h"
#include "model/start/config_records.h"
#include "tests/support/loopback_server.h"

// An asset server on this machine, with the files that a test gives it. Needs loopback_server.cpp.
class AssetServerStandIn {
 public:
  AssetServerStandIn() : mServer([this](int socket) { Serve(socket); }) {
    ProjectSettings::IS_TEST_ENV_FORCED = false;  // it has no test catalogue
  }

  Ref<AssetServer> GetRecord(int ping = -1, bool isMaster = false) const {
    auto record = std::make_shared<AssetServer>();
    record->url = mServer.GetUrl();
    record->mostPing = ping;
    record->isMaster = isMaster;
    return record;
  }

  // A file and its entry in the catalogue, which may lie about it.
  void Add(const std::string& name, const std::string& bytes, const std::string& claimed) {
    std::lock_guard lock(mLock);
    // The number of files held so far becomes the path, so the first one is /0.
    std::string file = "/" + std::to_string(mFiles.size());
    mFiles[file] = bytes;
    // Size and hash come from `claimed`, while Serve sends `bytes`; where the two differ, a
    // download contradicts its entry. The name goes in as it stands, so it must need no JSON
    // escaping.
    mCatalogue += (mCatalogue.empty() ? "" : ",") + std::string(R"({"id": "ASSET_SERVER_URL)") + file +
                  R"(", "name": ")" + name + R"(", "size": )" + std::to_string(claimed.size()) +
                  R"(, "hash": ")" + GetHash(claimed) + R"(", "labels": ["remote"]})";
  }
  void Add(const std::string& name, const std::string& bytes) { Add(name, bytes, bytes); }

  // Which files have been asked for, in the order of their arrival, without the catalogue.
  int GetFileCallCount() {
    // Every request for something other than the catalogue adds one, repeats included.
    std::lock_guard lock(mLock);
    return mFileCallCount;
  }

 private:
  static std::string GetHash(const std::string& bytes) {
    uint8_t digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_sha256(), nullptr);
    std::string text;
    for (unsigned i = 0; i < size; i++) {
      // Two hex digits and the closing zero.
      char part[3];
      std::snprintf(part, sizeof part, "%02x", digest[i]);
      text += part;
    }
    return text;
  }

  void Serve(int socket) {
    std::string request = LoopbackServer::ReadRequest(socket);
    // The method stays in front, which is why the comparison below begins with GET.
    std::string path = request.substr(0, request.find(" HTTP"));
    std::string name = path.substr(path.rfind('/'));
    std::lock_guard lock(mLock);
    std::string status = "200 OK", body;
    if (name == "/catalog_vexokick.json") {
      if (path != "GET /asset/prod/1668/Android/catalog_vexokick.json") status = "404 Not Found";
      body = R"({"files": [)" + mCatalogue + "]}";
    } else {
      mFileCallCount++;
      body = mFiles[name];
    }
    LoopbackServer::Write(socket, "HTTP/1.1 " + status + "\r\nContent-Length: " +
                                      std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" + body);
  }

  std::mutex mLock;
  std::map<std::string, std::string> mFiles;
  std::string mCatalogue;
  int mFileCallCount = 0;
  // Declared last, so it is built after the members that Serve uses and destroyed before them.
  LoopbackServer mServer;
};
