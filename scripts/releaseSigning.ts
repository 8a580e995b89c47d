import type { ExpoConfig } from 'expo/config';
import { withAppBuildGradle } from 'expo/config-plugins';

/**
 * The project's template signs a release with a key that is the same everywhere, so that anybody could build an update
 * for it. Gradle itself reads the settings: the password stands in no file.
 */
const RELEASE_SIGNING = `
android {
    signingConfigs {
        release {
            def keystore = System.getenv('ANDROID_KEYSTORE_FILE')
            storeFile = keystore ? file(keystore) : null
            storePassword = System.getenv('ANDROID_KEYSTORE_PASSWORD')
            keyAlias = System.getenv('ANDROID_KEY_ALIAS')
            keyPassword = System.getenv('ANDROID_KEYSTORE_PASSWORD')
        }
    }
    buildTypes {
        release {
            signingConfig signingConfigs.release
        }
    }
}

def checkReleaseKey = tasks.register('checkReleaseKey') {
    doLast {
        def missing = ['ANDROID_KEYSTORE_FILE', 'ANDROID_KEYSTORE_PASSWORD', 'ANDROID_KEY_ALIAS'].findAll { !System.getenv(it) }
        if (missing) throw new GradleException("A release needs a signing key of its own. Not set: \${missing.join(', ')}")
    }
}
tasks.matching { it.name == 'preReleaseBuild' }.configureEach { dependsOn checkReleaseKey }
`;

/** Signs the Android release with the key that the settings name; without one its build stops. */
export const withReleaseSigning = (config: ExpoConfig): ExpoConfig =>
  withAppBuildGradle(config, (project) => {
    const { modResults } = project;
    if (modResults.language !== 'groovy') throw new Error('The release signing is written for Groovy.');
    if (!modResults.contents.includes(RELEASE_SIGNING)) modResults.contents += RELEASE_SIGNING;
    return project;
  });
