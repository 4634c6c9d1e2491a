#pragma once

// Gives the vocabulary what it asks of the application: texts, addresses, the kind of device.
void ConnectModel();

// Gives the vocabulary, and the services below the managers, what managers hold (manager_hooks.cpp).
void ConnectManagers();
