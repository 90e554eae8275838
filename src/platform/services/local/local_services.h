#pragma once

#include <string_view>

#include "platform/services/local/local_account.h"
#include "platform/services/local/local_camera.h"
#include "platform/services/local/local_content.h"
#include "platform/services/local/local_phone.h"
#include "platform/services/local/local_publisher.h"
#include "platform/services/local/local_reports.h"
#include "platform/services/local/local_store.h"
#include "platform/services/local/local_videos.h"

namespace services {

// A whole world outside on this machine. It must outlive the last frame.
struct LocalServices {
    // Tells a service what to do, or how to answer from now on: Tell("videos", R"({"result": "skipped"})"). What is not
    // named stays as it is.
    void Tell(std::string_view service, std::string_view json);

    LocalAccount account;
    LocalAnalytics analytics;
    LocalAttribution attribution;
    LocalCamera camera;
    LocalContent content;
    LocalCrashReports crashReports;
    LocalNotifications notifications;
    LocalPublisher publisher;
    LocalPushMessages pushMessages;
    LocalSocial social;
    LocalStore store;
    LocalUpdates updates;
    LocalVideos videos;
};

}  // namespace services
